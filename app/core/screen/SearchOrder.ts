import { observable, observableRef } from 'mobx'
import { itcase } from '#/core/ServiceHub'

export type Sort<Key extends string> = { readonly [Each in Key]?: 'asc' | 'desc' }

/** Search word and sort key of a list. Typing alone does not start a search. */
export class SearchOrder<Key extends string> {
  @observable accessor name: string | undefined
  @observableRef accessor sort: Sort<Key>
  private textCondition = ''

  constructor(sort: Sort<Key>, name?: string) {
    this.sort = sort
    this.name = name
  }

  updateCondition = (text: string) => {
    this.textCondition = itcase.parseSpecialStr(text).trim()
  }

  onSearchPress = () => {
    this.name = this.textCondition
  }

  onSortPress = (key: Key) => {
    const sort: { [Each in Key]?: 'asc' | 'desc' } = {}
    sort[key] = this.sort[key] === 'asc' ? 'desc' : 'asc'
    this.sort = sort
  }
}
