import { router } from '#/core/router/router'
import { Nav } from './Nav'

const signIn = ['account', 'signIn', 'signUp', 'sms', 'password']

/** How many screens go with a form: the way through the sign-in, which lies below it, leads nowhere any more. */
const depth = () => {
  const below = router.routes().slice(0, -1)
  return below.length - below.findLastIndex(({ name }) => !signIn.includes(name))
}
/** A form may have opened in place of everything else: then the home tabs come after it. */
const isAlone = () => depth() >= router.routes().length

export const leaveForm = () => (isAlone() ? router.reset('personGroup') : router.back(depth()))
export const answerForm = (form: object, result: object) => {
  const place = Nav.of(form)
  if (place.isOpen && isAlone()) router.reset('personGroup')
  else place.ok(result, depth())
}
