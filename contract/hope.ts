import type { RecordMeta, ResourceApi } from './shapes.ts'

/** A job wish. */
export interface HopeRecord extends RecordMeta {
  user: string
  /** Id of the device it was created on. */
  deviceId?: string
  /** At most three keys of IndustryTable, such as "01"; empty: any industry. */
  industry: string[]
  /** Codes of PrefectureTable, such as "130001"; a slot may hold an empty text. */
  place: string[]
  /** Key of PositionLeafTable, such as "1306". */
  position: string
  /** In 万円 a month, from 10 to 100; -10 means at most 10, and 9999 more than 100. */
  salary?: { from: number | ''; to: number | '' }
  /** Ids of skill tags. */
  skill?: string[]
}

export interface HopeApi
  extends ResourceApi<'hope', HopeRecord, 'GET get' | 'GET list' | 'POST add' | 'PUT update' | 'DELETE remove'> {}
