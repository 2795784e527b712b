import { router } from '#/core/router/router'
import { nav } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'

/** How a sign-in or sign-up form is left; null where it has no way back. */
export const backFromSignIn = (lock = false) => {
  const { mod, phone } = appModel.user
  // Who has gone on as a guest from where the launch ended goes back to what they were looking at.
  const isGuest = router.isOnStack('personGroup')
  if (mod === 'init' && !isGuest) return phone ? null : () => router.reset('main')
  return lock ? null : nav.cancel
}
