import { CONST } from '#/core/CONST'
import { error } from '#/core/error/error'
import { Log } from '#/core/log/Log'
import { state } from '#/core/state/AppState'
import { i } from '#/data/I18n'
import { findPosition } from '#/platform/location'
import { permissions } from '#/platform/permissions'
import { storage } from '#/platform/storage'

const FIX_TIMEOUT_MS = 1500

/**
 * Reads the position once. The system's permission dialog only follows if the user agreed to the app's own question.
 */
export const initPosition = async () => {
  try {
    const mayAsk = state.ApplocationKey === true && (await storage.get(CONST.KEY_LOCATION)) !== 'true'
    const permission = await (mayAsk ? permissions.ask('location') : permissions.state('location'))
    if (permission === 'granted') {
      const fix = await findPosition(FIX_TIMEOUT_MS)
      if (!fix) throw new Error(i('暂时无法获取您的位置，请手动选择国家或地区'))
      Object.assign(state, fix)
      state.ApplocationKey = 'granted'
    }
  } catch (failure) {
    state.latitude = state.longitude = ''
    void error.perform(failure)
  }
  storage.set(CONST.KEY_LOCATION, 'true').catch(Log.error)
  return true
}
