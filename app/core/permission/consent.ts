import { CONST } from '#/core/CONST'
import { Log } from '#/core/log/Log'
import { storage } from '#/platform/storage'

let wasGiven = false

/** Consent to the privacy terms, which Android requires before anything else. */
export const consent = {
  isGiven: async () => wasGiven || (await storage.get(CONST.KEY_AGREEPOLICY)) === 'agree',
  /** If the device is full, the consent is not stored: the app continues and asks again at the next start. */
  give: () => {
    wasGiven = true
    return storage.set(CONST.KEY_AGREEPOLICY, 'agree').catch(Log.error)
  },
}
