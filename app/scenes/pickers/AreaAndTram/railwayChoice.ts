import type { Station } from '#/data/places/StationTable'
import type { Railways } from '../shared/RailwayTables'

/** Selected lines and stations; a line excludes its own stations. */
export interface RailwayChoice {
  readonly line: readonly string[]
  readonly station: readonly string[]
}

/** Selection rules; `single` allows one line only. */
export const railwayRules = ({ StationTable }: Railways, single = false) => {
  const on = (line: string) => StationTable.on(line).map(({ code }) => code)
  const lineOf = (station: string) => StationTable.get(station)?.line ?? ''
  const nothing: RailwayChoice = { line: [], station: [] }
  const lines = ({ line, station }: RailwayChoice) => [...new Set([...line, ...station.map(lineOf)])]

  return {
    /** Lines that contain a selection. */
    lines,

    line(chosen: RailwayChoice, line: string): RailwayChoice {
      const isOn = chosen.line.includes(line)
      if (single) return isOn ? nothing : { line: [line], station: [] }
      return {
        line: isOn ? chosen.line.filter(other => other !== line) : [...chosen.line, line],
        station: chosen.station.filter(station => lineOf(station) !== line),
      }
    },

    station(chosen: RailwayChoice, { code, line }: Station): RailwayChoice {
      const all = on(line)
      if (chosen.line.includes(line)) {
        return {
          line: chosen.line.filter(other => other !== line),
          station: [...chosen.station, ...all.filter(station => station !== code)],
        }
      }
      if (chosen.station.includes(code)) {
        return { ...chosen, station: chosen.station.filter(station => station !== code) }
      }

      const before = single && !lines(chosen).includes(line) ? nothing : chosen
      const station = [...before.station, code]
      if (!all.every(other => station.includes(other))) return { ...before, station }
      return { line: [...before.line, line], station: station.filter(other => lineOf(other) !== line) }
    },
  }
}
