import type { OwnUserId, RecordMeta, ResourceApi } from './shapes.ts'

/** A person's recent search words, the newest first. */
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
