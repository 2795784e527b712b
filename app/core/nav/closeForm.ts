import { router } from '#/core/router/router'
import type { SceneKey } from '#/core/router/scenes'
import type { Exit } from './leaving'
import { Nav } from './Nav'

const signIn = ['account', 'signIn', 'signUp', 'sms', 'password']

/**
 * How many screens go with a form: the way through the sign-in, which lies below it, leads nowhere any more. Nor do the
 * forms `before` it, once this one is done too.
 */
const depth = (before: readonly SceneKey[] = []) => {
  const used: readonly string[] = [...signIn, ...before]
  const below = router.routes().slice(0, -1)
  return below.length - below.findLastIndex(({ name }) => !used.includes(name))
}
/** A form may have opened in place of everything else: then the home tabs come after it. */
const isAlone = (before?: readonly SceneKey[]) => depth(before) >= router.routes().length

/** The way out of a form to which a sign-in may have led: that goes with it. */
export const formExit: Exit = {
  leave: () => (isAlone() ? router.reset('personGroup') : router.back(depth())),
  get isHeld() {
    return depth() > 1
  },
}
export const answerForm = (form: object, result: object, before?: readonly SceneKey[]) => {
  const place = Nav.of(form)
  if (place.isOpen && isAlone(before)) router.reset('personGroup')
  else place.ok(result, depth(before))
}
