import { net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import type { UnlikeRecord } from '#contract'

/** Sees to it that the person no longer meets somebody or something. */
export const block = (entry: Pick<UnlikeRecord, 'type' | 'id'> & Partial<UnlikeRecord>) =>
  net.post('/api/unlike/add', { data: { ...entry, user: appModel.user._id } })
