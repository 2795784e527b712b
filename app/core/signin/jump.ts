import { emitter } from '#/core/emitter/Emitter'
import { error } from '#/core/error/error'
import { localTableData } from '#/core/local/LocalTableData'
import { Nav } from '#/core/nav/Nav'
import { reopenPage, wayBack } from '#/core/nav/PageRequest'
import { net } from '#/core/net/NetClient'
import { type Route, router } from '#/core/router/router'
import { renewal } from '#/core/state/session'
import { appModel } from '#/core/store/AppModel'
import { forgetOthers } from '#/core/store/forget'
import { takeMessages } from '#/core/store/messages'
import type { ServerUser } from '#contract'

export type Road = 'signin' | 'signup'

/** States in which the app begins anew, and where. */
const starts = new Map<string | undefined, 'corpGroup' | 'cardV2' | 'corp' | 'main' | 'account'>([
  ['recruit', 'corpGroup'],
  ['cardV2', 'cardV2'],
  ['corp', 'corp'],
  ['main', 'main'],
  ['account', 'account'],
])

/** States in which something is to be filled in first: above the screen from which the person came to sign in. */
const forms = new Map<string | undefined, () => Promise<unknown>>([
  ['CRegister', () => Nav.go('CRegister', { mod: 'signup' })],
  ['itBasicInformation', () => Nav.go('itBasicInformation', { mod: 'perfectResume' })],
  ['webviewBasic', () => Nav.go('CRegister', { mod: 'webviewToPage' })],
  ['webviewItBasic', () => Nav.go('itBasicInformation', { mod: 'webviewToPage' })],
  ['resume', () => Nav.go('resume', { mod: 'webviewToPage' })],
  ['itResume', () => Nav.go('itResume', { mod: 'webviewToPage' })],
])

/** Whoever opened the screen waits for its answer. */
const isAwaited = (screen?: Route) => '_done' in (screen?.params ?? {})

const lead = (next: string | undefined, road?: Road) => {
  const start = starts.get(next)
  if (start) return router.reset(start)
  emitter.emit('loginPerfect')
  const form = forms.get(next)
  if (form) return form()
  if (next === 'webview' && wayBack()) return reopenPage()
  if (road === 'signup' && isAwaited(router.routes().at(-2))) return Nav.ok({}, 2)
  return router.reset('personGroup')
}

/** The person is signed in: what fails on the way from here is told, and the way goes on. */
const attempt = async (step: () => unknown) => {
  try {
    await step()
  } catch (failure) {
    await error.perform(failure)
  }
}

const catchUp = () => {
  void attempt(appModel.initBadge)
  if (appModel.user.setting?.identity === 'jobhunt') void attempt(appModel.initInforBadge)
  void attempt(takeMessages)
}

/** The same person goes on where their session ended: a form that is half filled in must not be lost. */
const goOn = (signInForm?: Route) => {
  const routes = router.routes()
  const at = routes.findIndex(({ key }) => key === signInForm?.key)
  // Whoever went back meanwhile is there already.
  if (at > 0) router.back(routes.length - at)
  renewal.set(renewal.get() + 1)
  void attempt(appModel.getBadge)
  catchUp()
}

/**
 * Leads a signed-in person to what their state calls for. Settles as soon as that shows; `answer` settles when a screen
 * that was opened on the way has answered.
 */
export const leadOn = async (road?: Road) => {
  const next = await appModel.checkBasicInfo()
  appModel.updateIsPerfect(false)
  await attempt(appModel.getBadge)
  catchUp()
  return { answer: lead(next, road) }
}

/** The road after every sign-in and sign-up. */
export const jump = async (user: ServerUser, road?: Road) => {
  const routes = router.routes()
  // The form that a refused request has opened over whatever the person was doing.
  const place = routes.findIndex(route => route.name === 'signIn' && !isAwaited(route))
  const isBack = user._id === appModel.user._id
  // What somebody else was doing is out of reach from now on.
  if (place > 0 && !isBack) router.keepShown()
  await attempt(() => forgetOthers(user._id))
  await attempt(() => appModel.save({ user, csrftoken: net.csrftoken, cookie: net.cookie }))
  await attempt(() => localTableData.clearAll())
  // Right above the tabs nothing was begun; a recruiter begins with a form of their own.
  const isForm = place > 1 || (place === 1 && routes[0]?.name === 'cardV2')
  return isForm && isBack ? { answer: goOn(routes[place]) } : leadOn(road)
}
