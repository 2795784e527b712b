import { phone } from '#/platform/phone'
import { ask } from './ask'

/** After a refused permission only the system's settings help. */
export const offerSettings = async (...question: Parameters<typeof ask>) => {
  if (await ask(...question)) await phone.openSettings().catch(() => {})
}
