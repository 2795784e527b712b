import type { TabPress } from '#/core/router/tabPress'
import type { TabKey } from '#/core/router/tabs'
import { CONST, emitter, error, i, im, log, nav, net } from '#/core/ServiceHub'
import { removeStored, stored } from '#/core/storage/stored'
import { ask } from '#/core/tool/ask'
import { askToSignIn } from '#/core/tool/askToSignIn'
import { signedIn } from '#/core/tool/signedIn'
import { push } from '#/platform/push'
import type { AppModel } from './AppModel'

const sum = (counts: number[]) => counts.reduce((all, count) => all + count, 0)

const show = (app: AppModel, unread: object) => {
  app.badge = Object.keys(unread).length
  app.chatUnread = Math.max(0, app.badge - app.friendUnread - app.pushUnread)
}

const countFriends = async (me: string) => {
  const tos = Object.keys(await im.getUnread())
  return net.post('/api/message/count', { condition: { from: me, tos, isFriend: true } }, false)
}

/** Counts chats and notices anew. What shows stays as it was until the new counts are there. */
export const getBadge = async (app: AppModel) => {
  const me = signedIn()
  if (!me) {
    Object.assign(app, { badge: 0, pushUnread: 0, chatUnread: 0 })
    return
  }
  const [friends, { items, totalItems }] = await Promise.all([
    countFriends(me),
    net.get('/api/pushDetail/list', { condition: { user: me, unRead: 0 } }),
  ])
  if (signedIn() !== me) return

  const notices = Object.fromEntries(items.filter(({ unRead }) => unRead > 0).map(({ _id, unRead }) => [_id, unRead]))
  // A notice that was read on another device no longer counts on this one.
  const lastNotices = stored<string[]>(`${CONST.KEY_UNREAD_ID}-${me}`, () => [])
  const gone = (await lastNotices.read()).filter(id => !notices[id])
  const unread = await im.changeUnread(map => ({
    ...Object.fromEntries(Object.entries(map).filter(([id]) => !gone.includes(id))),
    ...notices,
  }))
  await lastNotices.write(Object.keys(notices))

  app.friendUnread = friends
  app.pushUnread = sum(Object.values(notices))
  if (totalItems > 0) emitter.emit('reloadRecruitRemind')
  show(app, unread)
}

/** Shows what the device has counted. */
export const initBadge = async (app: AppModel) => {
  try {
    const unread = signedIn() ? await im.getUnread() : {}
    if (!signedIn()) {
      push.syncBadge('0')
      app.badge = 0
      return
    }
    show(app, unread)
    emitter.emit('reloadChat')
    push.syncBadge(String(sum(Object.values(unread))))
  } catch (failure) {
    await error.perform(failure)
  }
}

/** A chat with a friend may have been read. */
export const recountFriends = async (app: AppModel) => {
  const me = signedIn()
  if (!me || !app.friendUnread) return
  app.friendUnread = await countFriends(me)
  await initBadge(app)
}

/** Asks for the unread comments on and likes of the person's posts. */
export const initInforBadge = async (app: AppModel) => {
  const user = signedIn()
  if (!user) {
    app.inforBadge = 0
    return
  }
  try {
    const { commentUnRead, thumbUpUnRead } = await net.get(
      '/api/information/unReadCount',
      { condition: { user } },
      false,
    )
    Object.assign(app, { commentUnRead, thumbUpUnRead, inforBadge: commentUnRead + thumbUpUnRead })
    emitter.emit('reloadUnRead')
  } catch (failure) {
    await error.perform(failure)
  }
}

/** Connects the person's messages, and counts those that come. */
export const takeMessages = () => {
  im.onUpdateSessions = sessions => im.saveOnlineUnread(sessions)
  return im.init()
}

/** Brings all counts up to date and sees to it that messages come in. */
export const syncUnread = async (app: AppModel) => {
  if (!signedIn()) return
  await getBadge(app).catch(log.error)
  await initBadge(app)
  await initInforBadge(app)
  im.onSyncDone = () => {}
  await takeMessages()
}

/** Removes the person's conversations and counts from the device. */
export const clearChat = async (app: AppModel) => {
  const { _id: me } = app.user
  const lists = `${me}-${CONST.KEY_MSG}-`
  const counts = [`${CONST.KEY_UNREAD}-${me}`, `${CONST.KEY_UNREAD_ID}-${me}`]
  if (me) await removeStored(key => (key.startsWith(lists) && key !== lists) || counts.includes(key))
  await initBadge(app)
}

/** Tabs for people with an account and a name; everybody else is led to what is missing. */
const forMembers = async ({ user }: AppModel, enter: () => void) => {
  if (!net.cookie) {
    if (await askToSignIn()) void nav.go('account')
  } else if (!user.name) {
    if (await ask(i('请先完善基本信息后再进行此操作'))) void nav.go('basicInformation')
  } else enter()
}

const personTabs: { [Key in TabKey]?: (app: AppModel, open: () => void) => unknown } = {
  personJobHunt: app => {
    void app.checkUserReviewStatus()
    return app.checkEmployeeBasicInfo()
  },
  personProfile: (app, open) => {
    void app.checkUserReviewStatus()
    open()
  },
  personFriends: (app, open) =>
    forMembers(app, () => {
      for (const name of ['reloadUserData', 'reloadFriends', 'reloadInformation'] as const) emitter.emit(name)
      open()
    }),
  personMessage: forMembers,
}

export const onPersonTabPress = (app: AppModel, { key, open }: TabPress) => {
  const press = personTabs[key]
  if (press) press(app, open)
  else open()
}

export const onCorpgroupTabPress = (_app: AppModel, { key, open }: TabPress) => {
  if (key === 'corpRecruit') emitter.emit('reloadRecruitRemind')
  open()
}
