import { router } from '#/core/router/router'
import { Nav } from './Nav'

/** A form may have opened in place of everything else: then the home tabs come after it. */
const isAlone = () => router.routes().length < 2

export const leaveForm = () => (isAlone() ? router.reset('personGroup') : Nav.cancel())
export const answerForm = (result: object) => (isAlone() ? router.reset('personGroup') : Nav.ok(result))
