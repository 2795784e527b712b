import { router } from '#/core/router/router'
import { Nav } from './Nav'

/** A form may have opened in place of everything else: then the home tabs come after it. */
const isAlone = () => router.routes().length < 2

export const leaveForm = () => (isAlone() ? router.reset('personGroup') : Nav.cancel())
export const answerForm = (form: object, result: object) => {
  const place = Nav.of(form)
  if (place.isOpen && isAlone()) router.reset('personGroup')
  else place.ok(result)
}
