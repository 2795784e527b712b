import { im, log, net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import type { UnlikeRecord } from '#contract'

/** Blocks a person, company or position. Messages of a blocked person count as read. */
export const block = async (entry: Pick<UnlikeRecord, 'type' | 'id'> & Partial<UnlikeRecord>) => {
  const blocked = await net.post('/api/unlike/add', { data: { ...entry, user: appModel.user._id } })
  if (entry.type === 'person' || entry.type === 'blacklist') im.markRead(entry.id).catch(log.error)
  return blocked
}
