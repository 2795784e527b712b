import { router } from '#/core/router/router'
import { nav } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'

/** Handler of the back button in sign-in forms; null if there is no way back. */
export const backFromSignIn = (lock = false) => {
  const { mod, phone } = appModel.user
  // A guest who came from the tabs returns there.
  const isGuest = router.isOnStack('personGroup')
  if (mod === 'init' && !isGuest) return phone ? null : () => router.reset('main')
  return lock ? null : nav.cancel
}
