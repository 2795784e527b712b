import { observable, observableRef } from 'mobx'
import { Keyboard } from 'react-native'
import { itCaseRow } from '#/components/JobhuntListItems/itCaseRow'
import { itcase, net } from '#/core/ServiceHub'
import { listModel } from '#/core/screen/ListModel'
import { SearchWords } from '#/core/screen/SearchWords'
import type { PartnerCaseCondition } from '#contract'
import { anyCase } from '../shared/partnerCases'

/** The IT cases that companies offer each other, by a word. */
export class CaseSearchModel {
  readonly words = new SearchWords()
  @observable accessor showHistory = true
  /** What stands in the field, and what was last searched for. */
  @observable accessor text = ''
  @observable accessor searchName = ''
  @observable accessor searches = 0
  @observableRef accessor value: PartnerCaseCondition = anyCase

  readonly list = listModel({
    limit: 12,
    observable: () => [this.value, this.searches],
    fetch: ({ skip, limit }) => {
      const searchName = itcase.parseSpecialStr(this.searchName).trim()
      const condition = { ...this.value, searchName, business: true } as const
      return net.get('/api/position/itCaseListFromSearchResume', { condition, sort: 'time', skip, limit }, false)
    },
    row: (item, { options }) => itCaseRow(item, options),
  })

  open = () => this.words.load()

  change = (fields: Partial<PartnerCaseCondition>) => {
    this.value = { ...this.value, ...fields }
  }

  /** An emptied field leads back to the kept words. */
  onChangeText = (text: string) => {
    this.text = text
    if (text) return
    this.showHistory = true
    this.searchName = ''
  }

  onSearchPress = (text: string, save: boolean) => {
    Keyboard.dismiss()
    this.text = text
    this.searchName = text
    this.showHistory = false
    this.searches++
    if (text.trim()) this.words.use(text, save)
  }

  onClearHisPress = () => {
    this.showHistory = false
    this.words.clear()
  }
}
