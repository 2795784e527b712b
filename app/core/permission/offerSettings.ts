import { toast } from '#/core/ServiceHub'
import { phone } from '#/platform/phone'

/** After a refused permission only the system's settings help: the second button opens them. */
export const offerSettings = (title: string, message: string, buttons: [no: string, yes: string]) =>
  toast.confirm(title, message, buttons, at => {
    if (at > 0) phone.openSettings().catch(() => {})
  })
