import type { RecordMeta, ResourceApi } from './shapes.ts'

/** A job wish. */
export interface HopeRecord extends RecordMeta {
  user: string
  /** Id of the device it was created on. */
  deviceId?: string
  /** At most three industry keys; empty: any industry. */
  industry: string[]
  /** Prefecture codes; a slot may hold an empty text. */
  place: string[]
  position: string
  salary?: { from: number | ''; to: number | '' }
  /** Ids of skill tags. */
  skill?: string[]
}

export interface HopeApi
  extends ResourceApi<'hope', HopeRecord, 'GET get' | 'GET list' | 'POST add' | 'PUT update' | 'DELETE remove'> {}
