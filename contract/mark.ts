import type { RecordMeta, ResourceApi } from './shapes.ts'

/** A favourite; the field named by `type` holds its id. */
export interface MarkRecord extends RecordMeta {
  user: string
  /** IT cases count as positions; an "itEmployee" is an IT talent. */
  type: 'position' | 'company' | 'employee' | 'itEmployee'
  position?: string
  employee?: string
  itTalent?: string
  /** The marked company, or the publisher of what is marked. */
  company?: string
  boss?: string
}

/** Identifies one favourite: those of positions and engineers also hold a company. */
type Marked = { position: string } | { employee: string } | { itTalent: string } | { type: 'company'; company: string }

/** A report: `content` is a key of the lists 3001 and "3001Extra". */
export interface InformRecord extends RecordMeta {
  user: string
  type: 'position' | 'company' | 'person' | 'boss'
  content: string
  position?: string
  company?: string
  boss?: string
  person?: string
}

/** A seeker's resume sent to a recruiter in a chat, or an interview that the seeker agreed to. */
export interface DeliveryRecord extends RecordMeta {
  createBy: string
  recruiter: string
  type: 'delivery' | 'interview'
  positions: string[]
}

export interface MarkApi
  extends ResourceApi<'mark', MarkRecord, 'GET list' | 'POST add' | 'DELETE remove', Marked>,
    ResourceApi<
      'delivery',
      DeliveryRecord,
      'GET get' | 'GET list' | 'POST add' | 'PUT update' | 'DELETE remove',
      Pick<DeliveryRecord, 'recruiter' | 'type'>
    >,
    ResourceApi<
      'inform',
      InformRecord,
      'GET list' | 'POST add' | 'DELETE remove',
      { person: string; contents: string[] },
      { contents: string[] }
    > {
  'PUT /api/inform/add': ResourceApi<'inform', InformRecord, 'POST add'>['POST /api/inform/add']
}
