import { observable, observableRef } from 'mobx'
import { railways } from '#/data/railways'

export type Railways = Awaited<ReturnType<typeof railways>>

/** Base model with the lazy tables of lines and stations. */
export class RailwayTables {
  @observableRef accessor tables: Railways | undefined
  @observable accessor isFailed = false

  load = async () => {
    this.isFailed = false
    try {
      this.tables = await railways()
    } catch {
      this.isFailed = true
    }
  }
}
