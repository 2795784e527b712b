import { CONST } from '#/core/CONST'
import { Log } from '#/core/log/Log'
import { storage } from '#/platform/storage'

let wasGiven = false

/** The person's consent to the privacy terms, which Android wants before anything else. */
export const consent = {
  isGiven: async () => wasGiven || (await storage.get(CONST.KEY_AGREEPOLICY)) === 'agree',
  /** A device that is full keeps nothing: whoever has agreed goes on, and is asked again at the next start. */
  give: () => {
    wasGiven = true
    return storage.set(CONST.KEY_AGREEPOLICY, 'agree').catch(Log.error)
  },
}
