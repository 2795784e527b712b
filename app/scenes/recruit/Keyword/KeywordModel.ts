import { observableRef } from 'mobx'
import { LoadState } from '#/components/DetailFrame/LoadState'
import { nav, net } from '#/core/ServiceHub'
import { toggled } from '#/core/tool'
import type { ReplyOf } from '#contract'

export class KeywordModel {
  readonly arrival = new LoadState()
  @observableRef accessor keywords: ReplyOf<'POST', '/api/tag/getKeyword'> = []
  /** In order of selection. */
  @observableRef accessor selectKeywords: readonly string[]

  constructor({ keyword = [] }: { keyword?: readonly string[] }) {
    this.selectKeywords = keyword
  }

  open = () =>
    this.arrival.of(async () => {
      this.keywords = await net.post('/api/tag/getKeyword')
    })

  onKeywordPress = (id: string) => {
    this.selectKeywords = toggled(this.selectKeywords, id, Number.POSITIVE_INFINITY)
  }

  onClearPress = () => {
    this.selectKeywords = []
  }

  onSavePress = () => nav.ok({ keyword: [...this.selectKeywords] })
}
