import { observable, observableRef } from 'mobx'
import { railways } from '#/data/railways'

export type Railways = Awaited<ReturnType<typeof railways>>

/** For a model that needs the lines and stations, which load when they are first asked for. */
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
