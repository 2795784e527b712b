import { error } from '#/core/error/error'
import { Log as log } from '#/core/log/Log'
import { net } from '#/core/net/NetClient'
import { state } from '#/core/state/AppState'
import { signedIn } from '#/core/state/session'
import type { ImMessage, ImSession } from '#/platform/im'
import { initBadge, recountFriends } from './badges'
import { changeUnread } from './unreadMap'

export const clearUnread = async (key: string) => {
  let wasUnread = false
  await changeUnread(unread => {
    const { [key]: count, ...others } = unread
    wasUnread = count !== undefined
    return wasUnread ? others : unread
  })
  if (wasUnread) recountFriends().catch(log.error)
}

/** Answers whether the server has heard of it: the notices are its own, and count again otherwise. */
export const clearAllUnread = async () => {
  const userId = signedIn()
  if (!userId) return false
  const isHeard = await net.post('/api/message/clearPushDetail', { userId }, false).then(() => true, error.perform)
  await changeUnread(() => ({}))
  Object.assign(state, { friendUnread: 0, chatUnread: 0, pushUnread: 0, badge: 0 })
  void initBadge()
  return isHeard === true
}

/** Messages that this window or another one has counted. */
const counted = new Set<string>()
export const countNoMore = (messages: Pick<ImMessage, 'idClient'>[]) => {
  for (const { idClient } of messages) counted.add(idClient)
}

/** Counts messages that others have sent. */
export const saveUnread = async (messages: Pick<ImMessage, 'from' | 'idClient'>[]) => {
  if (!messages.length) return
  countNoMore(messages)
  await changeUnread(unread => {
    const raised = { ...unread }
    for (const { from } of messages) raised[from] = (raised[from] ?? 0) + 1
    return raised
  })
}

/** The service tells of each message by its conversation's last one, and may do so again. */
export const saveOnlineUnread = async (sessions: ImSession[]) => {
  const { flow, from, idClient = '' } = sessions[0]?.lastMsg ?? {}
  const isKnown = idClient && counted.has(idClient)
  if (flow === 'in' && from && !isKnown) await saveUnread([{ from, idClient }])
  // An answer from another phone.
  if (flow === 'out') recountFriends().catch(log.error)
  await initBadge()
}
