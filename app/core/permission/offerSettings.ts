import { ask } from '#/core/tool/ask'
import { phone } from '#/platform/phone'

/** After a refused permission only the system's settings help. */
export const offerSettings = async (...question: Parameters<typeof ask>) => {
  if (await ask(...question)) await phone.openSettings().catch(() => {})
}
