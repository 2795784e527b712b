import { CONST } from '#/core/CONST'
import { signedIn } from '#/core/state/session'
import { stored } from '#/core/storage/stored'
import type { UnreadMap } from './messages'

const mapOf = (me: string) => stored<UnreadMap>(`${CONST.KEY_UNREAD}-${me}`, () => ({}))

export const getUnread = async (): Promise<UnreadMap> => {
  const me = signedIn()
  return me ? mapOf(me).read() : {}
}

/** All changes of the map go through here; answers the new one. */
export const changeUnread = async (change: (unread: UnreadMap) => UnreadMap): Promise<UnreadMap> => {
  const me = signedIn()
  return me ? mapOf(me).update(change) : {}
}

/** What raises somebody's number, for the list of their messages to be written in one with it. */
export const raiseUnread = (me: string, peer: string, count: () => number) =>
  mapOf(me).along(unread => {
    const fresh = count()
    return fresh ? { ...unread, [peer]: (unread[peer] ?? 0) + fresh } : unread
  })
