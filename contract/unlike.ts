import type { RecordMeta, ResourceApi } from './shapes.ts'

/** A block or a "not interested". A blocked company cannot see the person either. */
export interface UnlikeRecord extends RecordMeta {
  user: string
  type: 'company' | 'position' | 'person' | 'blacklist'
  /** Id of the company, position or person. */
  id: string
  /** For positions: their recruiter and company. */
  boss?: string
  company?: string
}

export interface UnlikeApi
  extends ResourceApi<
    'unlike',
    UnlikeRecord,
    'GET get' | 'GET list' | 'POST add' | 'PUT update' | 'DELETE remove',
    { id: string },
    { types: UnlikeRecord['type'][] }
  > {}
