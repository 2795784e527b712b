import type { Kept, ResourceApi } from './shapes.ts'

/** A railway line, or one station on it, near which a seeker looks for hourly jobs. */
export interface ChanelRecord extends Kept {
  user: string
  area: string
  city: string
  line: string
  station?: string
}

export interface ChanelApi extends ResourceApi<'chanel', ChanelRecord> {}
