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
  /** To what the picker can go back; without it, a record may do without a station. */
  former?: Place
}

/** The station of a record that is being edited: how it reads, and the way to another one. */
export class OneStation {
  @observableRef private accessor table: StationIndex | undefined

  /** A form that is given back names its station again. */
  get toKeep() {
    return Boolean(this.table)
  }
  set toKeep(isNamed) {
    if (isNamed) void this.load().catch(log.error)
  }

  text = (station: string) => this.table?.text(station) ?? ''

  /** The table is loaded for a record that may name a station. */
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
