import { observableRef } from 'mobx'
import { LoadState } from '#/components/DetailFrame/LoadState'
import { i, nav } from '#/core/ServiceHub'
import { MAX_HOPES } from '#/data/limits'
import type { HopeRecord } from '#contract'
import { wishes } from '../shared/wishes'

export class IntentionModel {
  readonly arrival = new LoadState()
  @observableRef accessor intentions: Partial<HopeRecord>[] = []

  get mayAdd() {
    return this.intentions.length < MAX_HOPES
  }

  open() {
    void this.fetch()
  }

  fetch = () =>
    this.arrival.of(async () => {
      this.intentions = await wishes.list()
    })

  onToHopePress = async (hopeId?: string) => {
    if (!hopeId && !this.mayAdd) return
    const title = i(hopeId ? '编辑求职期望' : '添加求职期望')
    await nav.go('hope', { title, hopeId, intentionsLength: this.intentions.length })
    await this.fetch()
  }
}
