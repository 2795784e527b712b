import { observable, observableRef } from 'mobx'
import { log, nav, net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import type { PositionCategory, PositionGroup } from '#/data/PositionCategoryTable'
import type { ChainMode, PickerParams } from '../scenes'
import { closeWith } from '../shared/closeWith'
import { groupKeyOf, named, withKeys } from './categories'

const chainModes: ChainMode[] = ['first', 'jobhunt', 'positionDetail']

export class PositionModel {
  @observableRef accessor items: readonly PositionGroup[] = named('')
  /** Keys of the highlighted group and category. */
  @observable accessor selectParentItem: string
  @observable accessor selectChildItem: string
  /** True while the side bar with the group's categories is open. */
  @observable accessor isOpen = false
  /** Keyword of the present results. */
  keyword = ''
  private temporaryKeyword = ''

  private readonly params: PickerParams<'position'>
  private readonly closeWith = closeWith()

  constructor(params: PickerParams<'position'>) {
    this.params = params
    this.selectChildItem = this.current
    this.selectParentItem = groupKeyOf(this.current)
  }

  /** The opener's present selection. */
  private get current() {
    return ('positionKey' in this.params && this.params.positionKey) || ''
  }

  /** Mode in which the choice leads to the next picker; undefined if it closes this one. */
  private get chain() {
    const isFirst = appModel.user.mod || !('fromModel' in this.params)
    const mod = this.params.mod || (isFirst && 'first')
    return chainModes.find(mode => mode === mod)
  }

  private get group() {
    return this.items.find(({ key }) => key === this.selectParentItem)
  }
  get groupName() {
    return this.group?.value ?? ''
  }
  get sideBarChildren() {
    return this.group?.children ?? []
  }

  onKeyWordChange = (text: string) => {
    this.temporaryKeyword = text.trim()
  }

  search = async () => {
    const keyword = this.temporaryKeyword
    const before = this.keyword
    // Losing the focus repeats the search of the button.
    if (keyword === before) return
    this.keyword = keyword
    const found = named(keyword)
    if (found.length) return this.show(found)
    try {
      const { items } = await net.get('/api/positionMapping/list', { condition: { name: keyword }, select: 'position' })
      if (this.keyword === keyword) this.show(withKeys(items.map(({ position }) => position)))
    } catch (failure) {
      log.warn(failure)
      if (this.keyword === keyword) this.keyword = before
    }
  }

  private show(items: readonly PositionGroup[]) {
    this.items = items
    if (items.some(({ key }) => key === this.selectParentItem)) return
    this.selectParentItem = ''
    this.hideSideBar()
  }

  showSideBar = (group: string) => {
    if (group !== this.selectParentItem) this.selectChildItem = ''
    this.selectParentItem = group
    this.isOpen = true
  }

  hideSideBar = () => {
    this.isOpen = false
  }

  /** The system's back first closes the side bar. */
  back = () => {
    const { isOpen } = this
    this.hideSideBar()
    return isOpen
  }

  selectPosition = (position: PositionCategory) => {
    const { params, chain } = this
    this.selectChildItem = position.key
    this.hideSideBar()
    if (chain) {
      const initData = { position: position.key }
      void nav.go('chooseCity', { area: '', mod: chain, initData })
    } else if ('fromModel' in params) {
      // Selecting the same category again must not reset dependent fields, such as tags.
      this.closeWith(() => position.key !== this.current && params.fromModel.setPosition(position))
    }
  }
}
