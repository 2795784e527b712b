import { UserBehaviorLog } from '#/core/behavior/UserBehaviorLog'
import { codeOf } from '#/core/error/CustomError'
import { sceneScreen } from '#/core/router/sceneScreens'
import { advertising, CONST, emitter, itcase, localTableData, log, net } from '#/core/ServiceHub'
import { later } from '#/core/tool/later'
import { Tool } from '#/core/tool/screenSize'
import { device } from '#/platform/device'
import { apiLevel, os } from '#/platform/os'
import { permissions } from '#/platform/permissions'
import { storage } from '#/platform/storage'
import type { GuestUser } from '#contract'
import type { AppModel } from './AppModel'
import { type Forgotten, forget } from './forget'
import { isOlder } from './versions'

/** Shows an app that the server no longer serves what it says to that. Without an answer the app counts as current. */
export const checkVersion = async (app: AppModel) => {
  try {
    const [oldest, newest] = await Promise.all([
      net.get('/api/version/get', { condition: { os, kind: 'min' } }),
      net.get('/api/version/get', { condition: { os, kind: 'new' } }),
    ])
    app.isNewVersion = device.version === newest.version
    if (!oldest.version || !isOlder(device.version, oldest.version)) return undefined
    log.error('App版本低')
    const { content: versionContent, title: versionTitle, buttontext: versionButtonText, image, style } = oldest
    Object.assign(app.user, { versionContent, versionTitle, versionButtonText, image, style })
    return 'versionError'
  } catch (failure) {
    log.error(failure)
    return undefined
  }
}

/** Android asks for notifications from version 13 on; the app asks once. */
const askForNotices = async () => {
  if (os !== 'android' || apiLevel < 33 || (await storage.get(CONST.KEY_POST_NOTIFICATIONS))) return
  await storage.set(CONST.KEY_POST_NOTIFICATIONS, await permissions.ask('notifications'))
}

/** Nobody waits for this; what fails of it is forgotten at the next start. */
const forgetMeanwhile = (...parts: Forgotten[]) => {
  for (const part of parts) forget(part).catch(log.error)
}

/** Finds out whose device this is. Where no account is active on it, nothing of an earlier one stays. */
const findAccount = async (app: AppModel, deviceId: string) => {
  try {
    const account = await net.get('/api/account/get', { condition: { deviceId, active: true } })
    if (account?._id) Object.assign(app.user, account)
    else {
      net.clear()
      // Now, while nobody is named: the guest's record may name whose conversations are to stay.
      forgetMeanwhile('session', 'chats', 'feedBadge')
      later(() => forgetMeanwhile('messaging'))
    }
    return Boolean(account?._id)
  } catch (failure) {
    // A session that the server refuses would be refused at each further start.
    if (codeOf(failure) === 401) {
      net.clear()
      await app.clear()
    }
    throw failure
  }
}

/** A guest's choice goes before the server's; of an account's record only what a guest chooses changes. */
const takeGuest = ({ user }: AppModel, guest: GuestUser | undefined, hasAccount: boolean) => {
  if (!guest?.setting) return
  if (!hasAccount) return void Object.assign(user, guest)
  const { identity = user.setting?.identity, job = user.setting?.job } = guest.setting
  user.setting = { ...user.setting, identity, job }
}

const show = (app: AppModel, kind?: string) => {
  app.kind = kind
  emitter.emit('hideInitPage')
}

const tidyUp = () => {
  itcase.category().catch(log.error)
  UserBehaviorLog.clearFifteenDaysAgoData().catch(log.error)
}

const start = async (app: AppModel) => {
  app.isPhone12Up = Tool.isIPhone12Up()
  app.isPhone14pro = Tool.isPhone14pro()
  const { cookie, csrftoken } = await app.load()
  net.init(cookie, csrftoken)
  // Whoever has not signed in most likely chooses an identity first: the screen comes while the server is asked.
  if (!cookie) sceneScreen('main')

  const refused = await checkVersion(app)
  if (refused) return show(app, refused)

  const deviceId = await device.uniqueId()
  app.user.deviceId = deviceId
  log.debug('DEVICEID', deviceId)
  later(() => {
    advertising.init()
    advertising.setLogEvent('安装')
  })
  // Somebody who leaves during the start cannot be asked; the next start does it.
  await askForNotices().catch(log.error)
  forgetMeanwhile('filters')

  const hasAccount = await findAccount(app, deviceId)
  takeGuest(app, await localTableData.get('user', { condition: { deviceId } }), hasAccount)

  const next = await app.checkBasicInfo()
  const isSeeker = app.user.setting?.identity === 'jobhunt'
  show(app, isSeeker && next !== 'homepage' ? 'CRegister' : next)

  app.showRemind = { FraudPrevention: true, ITCaseForWeb: true }
  later(tidyUp)
}

/** Brings the app from nothing to its first scene. Whatever fails on the way ends in one, too. */
export const init = async (app: AppModel) => {
  try {
    await start(app)
  } catch (failure) {
    log.error(failure)
    Object.assign(app.user, { mod: 'initCatch', catchCode: codeOf(failure) })
    show(app, 'main')
  }
}
