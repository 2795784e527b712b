import type { RecordMeta, ResourceApi } from './shapes.ts'

/** What a person no longer wants to see or hear of; a blocked company does not see the person either. */
export interface UnlikeRecord extends RecordMeta {
  user: string
  type: 'company' | 'position' | 'person' | 'blacklist'
  /** Of the company, position or person. */
  id: string
  /** Of a position: its recruiter and company. */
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
