/*
 * Deep links. The newest one is `waiting` until it has opened or is refused. `retry` runs whenever the screen, the line
 * or the session has changed: if the link may open by then, it is followed from the beginning.
 */
import { reaction } from 'mobx'
import { error } from '#/core/error/error'
import { failureKind } from '#/core/error/failureKind'
import { refusalOf } from '#/core/error/refusalOf'
import { isAsking } from '#/core/feedback/Toast'
import { net } from '#/core/net/NetClient'
import { onReconnect } from '#/core/net/reconnect'
import { router } from '#/core/router/router'
import { groupOf } from '#/core/router/tabs'
import { state } from '#/core/state/AppState'
import { isRecruiter, isSeeker, isSessionRefused, session } from '#/core/state/session'
import { deviceStore } from '#/core/storage/deviceStore'
import { lazy } from '#/data/lazy'
import { fetchLinkedScenes, namesRecord, refuseLink } from './linkedScenes'

/** Conditions that a link may wait for. */
const conditions = {
  /** Only for a screen that it may cover, as each link does. */
  screen: () => true,
  /** The reply of the current try sets another condition. */
  reply: () => false,
  /** `onReconnect` sets another one. */
  line: () => false,
  account: () => Boolean(net.cookie) && !isSessionRefused.get(),
  name: () => Boolean(state.user.name),
  itHistory: () => Boolean(state.user.isItHistoryComplete),
}
type Condition = keyof typeof conditions

/** Conditions that the person meets by a form. An IT case asks for all of them. */
const steps = ['account', 'name', 'itHistory'] as const satisfies Condition[]

interface WaitingLink {
  path: string
  /** When it came. */
  at: number
  /** The scene that was shown then. */
  from?: string
  /** The user for whom it was tried first: it opens for nobody else. */
  owner?: string
  waitsFor: Condition
}
let waiting: WaitingLink | undefined

/** Later it would open over something else that the person reads by then. */
const EXPIRY_MS = 3_600_000

/** Recruiters see nothing without an account. */
const mayAsk = () => isSeeker() || (isRecruiter() && Boolean(net.cookie))

/**
 * Whether a link may cover the screen: the person is where it came, or back in the tabs. Nothing is laid over what they
 * have begun meanwhile, nor over the forms that come first after a sign-in.
 */
const mayCover = ({ from }: WaitingLink) => {
  const shown = router.currentScene() ?? ''
  return !isAsking() && (shown === from || groupOf(shown) !== undefined)
}

/** For a new start: the app may end while the person reads the code of the sign-in, or fills in a form. */
const persist = ({ path, at }: WaitingLink) => deviceStore.link.write({ path, at })

/** Opens a link; answers the condition of another try, if there is to be one. */
const open = async (link: WaitingLink): Promise<Condition | undefined> => {
  // On a slow line the person may have begun something else meanwhile, or followed another link.
  const mayGoOn = () => waiting === link && mayCover(link)
  const scenes = await fetchLinkedScenes(link.path)
  if (!scenes.length) return undefined
  if (!mayGoOn()) return 'screen'
  const passed = []
  for (const scene of scenes) if (await scene.passesGuards()) passed.push(scene)
  if (!passed.length) return scenes.some(({ isCase }) => isCase) ? steps.find(step => !conditions[step]()) : undefined
  if (!mayGoOn()) return 'screen'
  for (const scene of passed) scene.open()
  return undefined
}

/** Tells why a link did not open; answers the same as `open`. */
const fail = async (failure: unknown): Promise<Condition | undefined> => {
  const refusal = refusalOf(failure)
  if (refusal) return void refuseLink(refusal)
  await error.perform(failure)
  const kind = failureKind(failure)
  if (kind === 'tryAgain') return 'line'
  return kind === 'signedOut' ? 'account' : undefined
}

const follow = async (link: WaitingLink) => {
  const shown = router.currentScene()
  link.waitsFor = 'reply'
  link.owner ??= session.owner
  // Before it opens: a scene that crashes the app would do so at each start.
  void deviceStore.link.remove()
  const condition = await open(link).catch(fail)
  if (waiting !== link) return
  if (!condition) {
    waiting = undefined
    return
  }
  link.waitsFor = condition
  const isFormOpen = router.currentScene() !== shown && steps.some(step => step === condition)
  if (isFormOpen) void persist(link)
  retry()
}

const retry = () => {
  if (!waiting) return
  const { at, owner, waitsFor } = waiting
  const isExpired = Math.abs(Date.now() - at) > EXPIRY_MS
  if (isExpired || (owner && owner !== session.owner)) {
    waiting = undefined
    void deviceStore.link.remove()
  } else if (mayAsk() && mayCover(waiting) && conditions[waitsFor]()) {
    void follow(waiting)
  }
}

/** What an answer sets off, such as leaving a form, comes first. */
const ANSWER_MS = 500

/** Subscribes with the first link: most starts have none. */
const watch = lazy(() => {
  router.onChange(retry)
  reaction(isAsking, () => setTimeout(retry, ANSWER_MS))
  onReconnect(() => {
    if (waiting?.waitsFor === 'line') waiting.waitsFor = 'screen'
    retry()
  })
  return true
})

/** Opens what a deep link names, as soon as the person may see it. */
export const browserOpen = ({ path }: { path: string }) => {
  if (!namesRecord(path)) return
  watch()
  waiting = { path, at: Date.now(), from: router.currentScene(), waitsFor: 'screen' }
  if (!mayAsk()) {
    refuseLink('您还没有登录Kivo，请登录后再执行此操作')
    void persist(waiting)
  }
  retry()
}

/** Goes on with a link that waited for the person when the app ended. A start may lead back to a form that comes first. */
export const openPendingLink = async () => {
  const { path, at = 0 } = await deviceStore.link.read()
  if (!path || waiting) return
  watch()
  waiting = { path, at, waitsFor: 'screen' }
  retry()
}
