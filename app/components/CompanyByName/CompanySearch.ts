import { computed, observable } from 'mobx'
import { net } from '#/core/ServiceHub'
import { listModel } from '#/core/screen/ListModel'

/** The search for a company by its name, for the models of all screens that have one. */
export class CompanySearch {
  /** As typed. */
  @observable accessor text = ''
  readonly list

  /** `all` lists every company while no name is typed. */
  constructor({ all = false }: { all?: boolean } = {}) {
    this.list = listModel({
      limit: 12,
      observable: () => this.text.trim(),
      fetch: async ({ skip, limit }) => {
        const shortName = this.text.trim()
        if (!shortName && !all) return undefined
        return net.get('/api/company/cardCompanyList', { condition: { shortName }, skip, limit }, false)
      },
      row: company => company,
      keyExtractor: ({ _id }) => _id,
    })
  }

  /** A company of the list has just this name. */
  @computed get isListed() {
    return this.list.items.some(({ name, shortName }) => name && shortName && [name, shortName].includes(this.text))
  }

  onCompanyChangeText = (text: string) => {
    this.text = text
  }
}
