import { debounce } from 'es-toolkit/function/debounce'
import { computed, observable } from 'mobx'
import { net } from '#/core/ServiceHub'
import { listModel } from '#/core/screen/ListModel'

/** The server is asked once typing has paused for so long. */
const TYPING_PAUSE_MS = 300

/** The search for a company by its name, for the models of all screens that have one. */
export class CompanySearch {
  /** As typed. */
  @observable accessor text: string
  /** What the list is for: it follows the text. */
  @observable private accessor sought: string
  readonly list

  /** `all` lists every company while no name is typed. */
  constructor({ all = false, text = '' }: { all?: boolean; text?: string } = {}) {
    this.text = text
    this.sought = text.trim()
    this.list = listModel({
      limit: 12,
      observable: () => this.sought,
      fetch: async page => {
        const shortName = this.sought
        if (!shortName && !all) return undefined
        return net.get('/api/company/cardCompanyList', { condition: { shortName }, ...page }, false)
      },
      row: company => company,
      keyExtractor: ({ _id }) => _id,
    })
  }

  /** A company of the list has just this name. */
  @computed get isListed() {
    return this.list.items.some(({ name, shortName }) => [name, shortName].includes(this.text))
  }

  /** The typed name may be that of a new company: no company of the list has just this full name. */
  @computed get isNew() {
    const name = this.text.trim()
    return (
      Boolean(name) &&
      this.isSought &&
      this.list.answered &&
      this.list.fetching !== 'first' &&
      this.list.items.every(item => item.name !== name)
    )
  }

  /** The list says what there is of this very name, or that there is nothing. */
  get isSought() {
    return this.text.trim() === this.sought
  }

  onCompanyChangeText = (text: string) => {
    this.text = text
    this.seek()
    if (!text.trim()) this.seek.flush()
  }
  private seek = debounce(() => {
    this.sought = this.text.trim()
  }, TYPING_PAUSE_MS)
}
