import { observableRef } from 'mobx'
import { log, nav } from '#/core/ServiceHub'
import type { StationIndex } from '#/data/places/StationTable'
import { railways } from '#/data/railways'

interface Place {
  city: string
  station: string
}
interface Question extends Place {
  title: string
  isJapanese?: boolean
  /** Former place that the picker can restore; undefined if the station is optional. */
  former?: Place
}

/** Station field of a form. */
export class OneStation {
  @observableRef private accessor table: StationIndex | undefined

  /** A restored form loads the station's name again. */
  get toKeep() {
    return Boolean(this.table)
  }
  set toKeep(isNamed) {
    if (isNamed) void this.load().catch(log.error)
  }

  text = (station: string) => this.table?.text(station) ?? ''

  /** Loads the station table, without which `text` is empty: call it for records that may contain a station. */
  load = async () => {
    this.table = (await railways()).StationTable
  }

  choose = async ({ title, isJapanese, former, city, station }: Question): Promise<Place | undefined> => {
    const first = former ?? { city: '', station: '' }
    const place = await nav.go('areaAndTram', {
      data: { title, mod: 'publistPosition', city, station: [station], line: [] },
      reset: { city: first.city, station: [first.station], line: [] },
      require: !!former,
      isJapanese,
    })
    if (!place) return undefined
    await this.load()
    return { city: place.city, station: place.station }
  }
}
