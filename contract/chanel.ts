import type { Endpoint, RecordMeta, ResourceApi } from './shapes.ts'

/** A railway line, or one station on it, near which a seeker looks for hourly jobs. */
export interface ChanelRecord extends RecordMeta {
  user: string
  /** AreaTable, such as "03". */
  area: string
  /** PrefectureTable, such as "130001". */
  city: string
  /** RailwayLineTable, such as "11302". */
  line: string
  /** StationTable, such as "1130208". */
  station?: string
}

export interface ChanelApi extends ResourceApi<'chanel', ChanelRecord, 'GET get' | 'GET list'> {
  /** Whole lines and single stations of one choice; each becomes a record. */
  'POST /api/location/add': Endpoint<
    { data: { area: string; city: string; line: string[]; station: string[]; userId: string } },
    unknown
  >
  /** `line` is a code, or an empty list when only stations are meant. */
  'DELETE /api/chanel/remove': Endpoint<
    { condition: { user: string; line: string | string[]; stations: string[] } },
    unknown
  >
}
