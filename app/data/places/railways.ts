export { linesIn, type RailwayLine, RailwayLineTable } from './RailwayLineTable.ts'
export { type Station, StationTable } from './StationTable.ts'
