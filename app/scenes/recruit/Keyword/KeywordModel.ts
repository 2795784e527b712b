import { observableRef } from 'mobx'
import { error, nav, net } from '#/core/ServiceHub'
import { toggled } from '#/core/tool'
import type { Got } from '#contract'

export class KeywordModel {
  @observableRef accessor keywords: Got<'POST', '/api/tag/getKeyword'> = []
  /** In the order in which they were picked. */
  @observableRef accessor selectKeywords: readonly string[]

  constructor({ keyword = [] }: { keyword?: readonly string[] }) {
    this.selectKeywords = keyword
  }

  open = async () => {
    try {
      this.keywords = await net.post('/api/tag/getKeyword')
    } catch (failure) {
      await error.perform(failure)
    }
  }

  onKeywordPress = (id: string) => {
    this.selectKeywords = toggled(this.selectKeywords, id, Number.POSITIVE_INFINITY)
  }

  onClearPress = () => {
    this.selectKeywords = []
  }

  onSavePress = () => nav.ok({ keyword: [...this.selectKeywords] })
}
