import { getBadge, initBadge, initInforBadge } from '#/core/im/badges'
import { im } from '#/core/im/ImClient'
import { Log } from '#/core/log/Log'
import { signedInUserId } from '#/core/state/session'

/** Connects the person's messages, and counts those that come. */
export const takeMessages = () => {
  im.onUpdateSessions = sessions => im.saveOnlineUnread(sessions)
  return im.init()
}

/** Brings all counts up to date and sees to it that messages come in. */
export const syncUnread = async () => {
  if (!signedInUserId()) return
  await getBadge(false).catch(Log.error)
  await initBadge()
  await initInforBadge()
  im.onSyncDone = () => {}
  await takeMessages()
}
