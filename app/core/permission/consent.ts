import { CONST } from '#/core/CONST'
import { storage } from '#/platform/storage'

/** The person's consent to the privacy terms, which Android wants before anything else. */
export const consent = {
  isGiven: async () => (await storage.get(CONST.KEY_AGREEPOLICY)) === 'agree',
  give: () => storage.set(CONST.KEY_AGREEPOLICY, 'agree'),
}
