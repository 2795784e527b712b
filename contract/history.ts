import type { OwnUserId, RecordMeta, ResourceApi } from './shapes.ts'

/** The last words that a person searched for, the newest first. */
export interface SearchHistoryRecord extends RecordMeta {
  user: string
  keywords: string[]
}

export interface HistoryApi
  extends ResourceApi<
    'history',
    SearchHistoryRecord,
    'GET get' | 'POST add' | 'PUT update' | 'POST update',
    { user: OwnUserId }
  > {}
