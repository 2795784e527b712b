import type { Coordinates } from './coordinates.ts'
import { type Municipality, PrefectureTable } from './PrefectureTable.ts'
import rows from './townHalls.json' with { type: 'json' }

const halls = new Map<string, string>(Object.entries(rows))

/** Town halls of a municipality; large cities have one in each ward. */
export const townHallsOf = ({ code }: Municipality): Coordinates[] =>
  (halls.get(code) ?? '').split('|').map(point => {
    const [lat = '', lng = ''] = point.split(' ')
    return { lat, lng }
  })

/** Town halls of a prefecture, given by its number. */
export const townHallsIn = (place: string) =>
  (PrefectureTable.all.find(({ code }) => code.startsWith(place))?.city ?? []).flatMap(municipality =>
    townHallsOf(municipality).map(at => ({ municipality, at })),
  )
