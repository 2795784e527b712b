import { pickBy } from 'es-toolkit/object/pickBy'
import { settleOf } from '#/core/router/openForResult'
import { type Route, router } from '#/core/router/router'
import type { SceneKey } from '#/core/router/scenes'
import { isSignIn } from '#/core/router/signInScenes'
import { type GroupKey, groupKeys } from '#/core/router/tabs'
import { sessionRenewals } from '#/core/state/session'
import type { Origin } from '#/core/storage/records/UserRegisterData'
import type { LeaveGuard } from './leaveGuard'
import { Nav } from './Nav'

/*
 * The way to a sign-in and back:
 * - A guest presses something that needs an account: `gates` asks, and `openForResult('account')` lays the form above the
 *   screen. Whoever waits for its answer hears it by `_done`, also when the form is closed without one.
 * - A session has ended: `error/report` opens the form, once for all requests that were refused.
 * - A web page asks for more than an account: `state.webviewToPage` remembers the page until the next sign-in.
 * - After the sign-in `signin/jump` decides what comes next. `resumeOpenScreens` leaves the same person in all that they had
 *   begun. Everybody else goes on by `continueAfterSignIn`, where they were, after the forms that come first; those end by
 *   `answerForm`, or by `signInFormGuard` where they are left. `reopenPage` leads back to a web page.
 * - A sign-out and the end of an account drop what was remembered: `clearUser`.
 */

interface Way {
  /** The tabs of the person's side. */
  group?: GroupKey
  /** What was to be filled in first, and is done with. */
  forms?: readonly string[]
  /** What those hear who had opened the way. */
  result?: object
}

/**
 * Where somebody goes on who has an account now: where they were before the way to it began. That was loaded for a
 * guest, and is made anew.
 */
export const continueAfterSignIn = ({ group = 'personGroup', forms = [], result }: Way = {}) => {
  const isOnWay = ({ name }: Route) => isSignIn(name) || forms.includes(name)
  const routes = router.routes()
  const left = routes.filter(route => !isOnWay(route))
  if (left[0]?.name !== group) return router.reset(group)
  // Once the stack has changed, they have heard that nobody answers.
  const way = routes.slice(1 + routes.findLastIndex(route => !isOnWay(route)))
  if (result) for (const { params } of way) settleOf(params)?.(result)
  router.keep(left, 'anew')
}

/** Pages that open again by what they were opened with. */
const records = ['jobSummary', 'itPosition', 'companySummary'] as const satisfies readonly Origin['name'][]

/** The page from which somebody has come to these forms. It can be kept on the device. */
export const originOf = (forms: readonly string[]): Origin | undefined => {
  const route = router.routes().findLast(({ name }) => !isSignIn(name) && !forms.includes(name))
  const name = records.find(record => record === route?.name)
  return name && { name, params: pickBy({ ...route?.params }, param => typeof param !== 'function') }
}

/** In the tabs and on the choice of an identity nobody has begun anything; everywhere else they may have. */
const isBegun = ({ name }: Route) => name !== 'main' && !groupKeys.some(group => group === name)

/** Where somebody goes on whose session had ended: in all that they had begun, as it stands. False: that is nothing. */
export const resumeOpenScreens = () => {
  const left = router.routes().filter(({ name }) => !isSignIn(name))
  if (!left.some(isBegun)) return false
  router.keep(left)
  // What was refused is asked for again.
  sessionRenewals.set(sessionRenewals.get() + 1)
  return true
}

/** The shown form and those right below it that are done with it. */
const done = (before: readonly SceneKey[] = []) => {
  const names = router.routes().map(({ name }) => name)
  const used: readonly string[] = before
  return names.slice(1 + names.findLastIndex((name, index) => index < names.length - 1 && !used.includes(name)))
}

/** Whether a form has come after a sign-in, or in place of everything else: then it does not just close. */
const hasComeFirst = (forms: readonly string[]) => {
  const below = router.routes().slice(0, -forms.length)
  return !below.length || below.some(({ name }) => isSignIn(name))
}

/** The way out of a form that may have come after a sign-in. */
export const signInFormGuard: LeaveGuard = {
  leave: () => {
    const forms = done()
    if (hasComeFirst(forms)) continueAfterSignIn({ forms })
    else router.back()
  },
  get isHeld() {
    return hasComeFirst(done())
  },
}

export const answerForm = (form: object, result: object, before?: readonly SceneKey[]) => {
  const place = Nav.of(form)
  const forms = done(before)
  if (place.isOpen && hasComeFirst(forms)) continueAfterSignIn({ forms, result })
  else place.ok(result, forms.length)
}
