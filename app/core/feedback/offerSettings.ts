import { phone } from '#/platform/phone'
import { ask } from './ask'

/** Offers the system's settings after a refused permission: only these can still change it. */
export const offerSettings = async (...question: Parameters<typeof ask>) => {
  if (await ask(...question)) await phone.openSettings().catch(() => {})
}
