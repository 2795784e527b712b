import { observableRef } from 'mobx'
import { LoadState } from '#/components/DetailFrame/LoadState'
import { railways } from '#/data/railways'

export type Railways = Awaited<ReturnType<typeof railways>>

/** Base model with the lazy tables of lines and stations. */
export class RailwayTables {
  @observableRef accessor tables: Railways | undefined
  readonly arrival = new LoadState()

  load = () =>
    this.arrival.of(async () => {
      this.tables = await railways()
    })
}
