import { getBadge, initBadge, initInforBadge } from '#/core/im/badges'
import { im } from '#/core/im/ImClient'
import { Log } from '#/core/log/Log'
import { signedInUserId } from '#/core/state/session'

/** Connects the user's messaging and counts incoming messages. */
export const takeMessages = () => {
  im.onUpdateSessions = sessions => im.saveOnlineUnread(sessions)
  return im.init()
}

/** Updates all counts and connects the messaging. */
export const syncUnread = async () => {
  if (!signedInUserId()) return
  await getBadge(false).catch(Log.error)
  await initBadge()
  await initInforBadge()
  im.onSyncDone = () => {}
  await takeMessages()
}
