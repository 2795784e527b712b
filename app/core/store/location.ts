import { CONST, error, i, log } from '#/core/ServiceHub'
import { findPosition } from '#/platform/location'
import { permissions } from '#/platform/permissions'
import { storage } from '#/platform/storage'
import type { AppModel } from './AppModel'

const FIX_TIMEOUT = 1500

/** Looks once where the phone is. The system may ask the person only where the app's own question was agreed to. */
export const initPosition = async (app: AppModel) => {
  try {
    const mayAsk = app.ApplocationKey === true && (await storage.get(CONST.KEY_LOCATION)) !== 'true'
    const state = await (mayAsk ? permissions.ask('location') : permissions.state('location'))
    if (state === 'granted') {
      const fix = await findPosition(FIX_TIMEOUT)
      if (!fix) throw new Error(i('暂时无法获取您的位置'))
      Object.assign(app, fix)
      app.ApplocationKey = 'granted'
    }
  } catch (failure) {
    app.latitude = app.longitude = ''
    void error.perform(failure)
  }
  storage.set(CONST.KEY_LOCATION, 'true').catch(log.error)
  return true
}
