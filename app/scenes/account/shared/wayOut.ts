import { router } from '#/core/router/router'
import { nav } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'

/** How a sign-in or sign-up form is left; null where it has no way back. */
export const wayOut = (lock = false) => {
  const { mod, phone } = appModel.user
  if (mod === 'init') return phone ? null : () => router.reset('main')
  return lock ? null : nav.cancel
}
