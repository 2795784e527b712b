import rows from './coordinates.json' with { type: 'json' }
import type { Station } from './StationTable.ts'

const lines = new Map<string, readonly string[]>(Object.entries(rows))

/** In decimal degrees. */
export interface Coordinates {
  readonly lat: string
  readonly lng: string
}

export const coordinatesOf = ({ code, line }: Station): Coordinates => {
  const [lat = '', lng = ''] = lines.get(line)?.[Number(code.slice(line.length)) - 1]?.split(' ') ?? []
  return { lat, lng }
}
