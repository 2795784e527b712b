import { advertising, CONST, error, localTableData, net, statis } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { device } from '#/platform/device'
import { os } from '#/platform/os'
import { push } from '#/platform/push'
import { storage } from '#/platform/storage'
import type { Credentials, ServerUser } from '#contract'

/** Whoever signs in does not go on with what somebody else has begun to fill in. */
const clearRegisterData = async () => {
  await storage.remove(CONST.KEY_C_REGISTER_USER)
  await storage.remove(CONST.KEY_C_REGISTER_STEP)
}

let isEntering = false

/**
 * Answers the person; a failure is told, and leaves nobody half signed in. One at a time: every open form hears the
 * answer of WeChat, whose code serves once.
 */
const enter = async (send: () => Promise<ServerUser>) => {
  if (isEntering) return undefined
  isEntering = true
  try {
    return await send()
  } catch (failure) {
    net.cookie = undefined
    await error.perform(failure)
    return undefined
  } finally {
    isEntering = false
  }
}

export const signIn = (credentials: Credentials) =>
  enter(async () => {
    const request = {
      ...credentials,
      deviceId: await device.uniqueId(),
      pushType: os,
      pushId: await push.deviceId(),
    }
    if (credentials.kind !== 'wechat') await clearRegisterData()
    return net.login(request)
  })

/** Makes an account for the number, with all that the person chose as a guest. */
export const signUp = async (phone: string, code: string) => {
  const { identity } = appModel.user.setting ?? {}
  const user = await enter(async () => {
    const chosen = await localTableData.getAll()
    return net.register({ code, data: { phone, pushType: os, pushId: await push.deviceId() }, ...chosen })
  })
  if (!user) return undefined

  advertising.setLogEvent('注册', { AppsFlyerUID: advertising.getAppsFlyerUid(), _id: user._id })
  statis.setPoint('User', { class: identity === 'jobhunt' ? 'C' : 'B', status: 'A', os: user.pushType })
  await clearRegisterData().catch(error.perform)
  return user
}
