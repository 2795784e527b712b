import { recordDurationOfUsed } from '#/core/behavior/usageTime'
import { error } from '#/core/error/error'
import { localTableData } from '#/core/local/LocalTableData'
import { net } from '#/core/net/NetClient'
import { createActionLock } from '#/core/press/createActionLock'
import { advertising } from '#/core/statis/Advertising'
import { Statis } from '#/core/statis/Statis'
import { appModel } from '#/core/store/AppModel'
import { clearUserData } from '#/core/store/clearUserData'
import { device } from '#/platform/device'
import { os } from '#/platform/os'
import { push } from '#/platform/push'
import type { Credentials, ServerUser } from '#contract'
import { jump } from './jump'

/** One sign-in at a time: every open form hears WeChat's answer, but its code works once. */
const once = createActionLock('repeatable')

/** From now on; where a form comes first, once that has answered. */
const countUse = async (answer: unknown) => {
  await answer
  recordDurationOfUsed.startRecord()
}

/**
 * Leads the person on whom the server lets in, and answers once the next screen shows. A failure is told, and leaves
 * nobody half signed in.
 */
const enter = (send: () => Promise<ServerUser>) =>
  once(async () => {
    const user = await send().catch(failure => {
      net.cookie = undefined
      throw failure
    })
    const next = await jump(user)
    void countUse(next.answer)
    return { user, ...next }
  })

export const signIn = (credentials: Credentials) =>
  enter(async () => {
    const request = {
      ...credentials,
      deviceId: await device.uniqueId(),
      pushType: os,
      pushId: await push.deviceId(),
    }
    return net.login(request)
  })

/** Makes an account for the number, with all that the person chose as a guest. */
export const signUp = (phone: string, code: string) =>
  enter(async () => {
    const { identity } = appModel.user.setting ?? {}
    const chosen = await localTableData.getAll()
    // Whoever signs up where somebody has signed out has chosen no identity in this launch.
    const user = chosen.user.map(guest => ({ setting: { identity }, ...guest }))
    const data = { phone, pushType: os, pushId: await push.deviceId() }
    const registered = await net.register({ code, data, ...chosen, user })
    advertising.setLogEvent('注册', { AppsFlyerUID: advertising.getAppsFlyerUid(), _id: registered._id })
    Statis.setPoint('User', { class: identity === 'jobhunt' ? 'C' : 'B', status: 'A', os: registered.pushType })
    await clearUserData('registration').catch(error.perform)
    return registered
  })
