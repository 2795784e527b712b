import { reaction } from 'mobx'
import { error } from '#/core/error/error'
import { failureKind } from '#/core/error/failureKind'
import { refusalOf } from '#/core/error/refusalOf'
import { isAsking, ToastService } from '#/core/feedback/Toast'
import { mayPass } from '#/core/nav/guards'
import { Nav } from '#/core/nav/Nav'
import { onLineBack } from '#/core/net/lineBack'
import { net } from '#/core/net/NetClient'
import { router } from '#/core/router/router'
import type { ParamsArgs, SceneKey } from '#/core/router/scenes'
import { groupOf } from '#/core/router/tabs'
import { state } from '#/core/state/AppState'
import { isRecruiter, isRefused, isSeeker } from '#/core/state/session'
import { onDevice } from '#/core/storage/onDevice'
import { i } from '#/data/I18n'

/** What a link from outside may say: ids of records to open, and how to show a person. */
type Link = {
  [name in 'position' | 'itposition' | 'person' | 'itperson' | 'ittalent' | 'shortname']?: string
}

const read = (path: string): Link => {
  const query = path.split('?').slice(1).join('?')
  // Others that pass a link on may have added a "#" to it.
  const said = new URLSearchParams(query.split('#')[0])
  return Object.fromEntries([...said].filter(([, value]) => value))
}

/** At a start an advert may come up at the same moment, over which a toast of the usual length is missed. */
const REFUSAL_MS = 4000
const refuse = (message: string) => ToastService.show(i(message), REFUSAL_MS)

/** The last link that has come, and the screen on which the person was then. */
let latest: { link: Link; from?: string } | undefined

/**
 * Whether a link may open that has had to wait: the person is where it came, or back in the tabs. Nothing is laid over
 * what they have begun meanwhile, nor over the forms that come first after a sign-in.
 */
const isFree = () => {
  const shown = router.currentScene() ?? ''
  return !isAsking() && (shown === latest?.from || groupOf(shown) !== undefined)
}

/** Settles once that holds and the link may open; never where another link has come by then. */
const until = (holds: () => boolean) => {
  const { promise, resolve } = Promise.withResolvers<void>()
  const own = latest
  const look = () => {
    if (latest === own && !(holds() && isFree())) return
    for (const stop of stops) stop()
    if (latest === own) resolve()
  }
  const stops = [router.onChange(look), onLineBack(look), reaction(isAsking, look, { delay: ANSWER_MS })]
  look()
  return promise
}
/** What an answer sets off, such as leaving a form, comes first. */
const ANSWER_MS = 500

const lineBack = async () => {
  let isBack = false
  const stop = onLineBack(() => {
    isBack = true
    stop()
  })
  await until(() => isBack)
}

/** Opens a record. Where another one of its kind is shown, it takes that one's place. False where a guard refused. */
const show = async <Key extends SceneKey>(key: Key, ...args: ParamsArgs<Key>) => {
  const [params] = args
  if (!(await mayPass(key, params ?? {}))) return false
  // On a slow line the person may have begun something else meanwhile.
  await until(() => true)
  if (router.currentScene() === key) router.replace(key, ...args)
  else void Nav.toAction(key, params)
  return true
}

/** The app may end while they read the code of the sign-in, or fill in a form. */
const keep = (path: string) => onDevice.link.write({ path, at: Date.now() })

/** What a case asks of an engineer first. */
const steps = () => JSON.stringify([hasAccount(), state.user.name, state.user.isItHistoryComplete])

const showCase = async (id: string) => {
  const before = steps()
  const shown = router.currentScene()
  if (await show('itPosition', { id })) return
  // They are on their way to what is missing, or may be some day.
  if (router.currentScene() !== shown) await keep(`?itposition=${id}`)
  await until(() => steps() !== before)
  await onDevice.link.remove()
  await showCase(id)
}

const showToSeeker = async ({ position, itposition, person, itperson }: Link) => {
  if (person || itperson) return refuse('您无权浏览此候选人的详细信息！')
  const mayRead = async (id: string) => {
    if (await net.get('/api/position/canAccess', { position: id }, false)) return true
    refuse('此职位已被您屏蔽，请在个人设置中解除后，再执行此操作')
    return false
  }
  if (position && (await mayRead(position))) await show('jobSummary', { positionId: position, mod: 'cemployee' })
  if (itposition && (await mayRead(itposition))) await showCase(itposition)
}

const showPosition = async ({ position, itposition }: Link) => {
  const id = position ?? itposition
  if (!id) return
  const record = await net.get('/api/position/get', { id })
  if (record?.createBy && record.createBy === state.user._id) {
    if (position) await show('jobSummary', { positionId: id, mod: 'cemployee' })
    else await show('itPosition', { id, mod: 'recruit' })
  } else if (record?.to?.business) await show('itPosition', { id, mod: 'btob' })
  else refuse('您无权浏览此职位的详细信息！')
}

const showPeople = async ({ person, itperson, shortname: shortName }: Link) => {
  const mayRead = async (id: string) => {
    if (await net.get('/api/user/canAccess', { user: id }, false)) return true
    refuse('此候选人已经屏蔽了您或您的公司，您无法查看详细信息，请谅解')
    return false
  }
  if (itperson && (await mayRead(itperson))) await show('itCasePerson', { id: itperson, shortName })
  if (person && (await mayRead(person))) await show('corpPersonV2', { id: person, shortName })
}

const showToRecruiter = async (link: Link) => {
  if (link.position || link.itposition) return showPosition(link)
  if (!link.ittalent) return showPeople(link)
  const talent = await net.get('/api/itTalent/canAccess', { id: link.ittalent })
  await show(talent?.isSelf ? 'talentsState' : 'itTalentDetail', { id: link.ittalent })
}

/** Whether the server answers what this person asks, as far as is known. */
const hasAccount = () => Boolean(net.cookie) && !isRefused.get()
/** Recruiters see nothing without an account. */
const mayAsk = () => isSeeker() || (isRecruiter() && Boolean(net.cookie))

/** Tries again whenever that may help: once the line is back, or the person has signed in anew. */
const follow = async (link: Link): Promise<void> => {
  try {
    await (isSeeker() ? showToSeeker(link) : showToRecruiter(link))
  } catch (failure) {
    const kind = failureKind(failure)
    const refusal = refusalOf(failure)
    if (refusal) return refuse(refusal)
    await error.perform(failure)
    if (kind === 'tryAgain') await lineBack()
    else if (kind === 'signedOut') await until(hasAccount)
    else return
    await follow(link)
  }
}

const open = async (path: string, isLeft = false) => {
  const link = read(path)
  const { position, itposition, person, itperson, ittalent } = link
  if (!(position || itposition || person || itperson || ittalent)) return
  // A start may lead back to a form that comes first.
  const own = { link, from: isLeft ? undefined : router.currentScene() }
  latest = own
  if (isAsking()) {
    await until(() => true)
    own.from = router.currentScene()
  }
  if (!mayAsk()) {
    if (!isLeft) refuse('您还没有登录Kivo，请登录后再执行此操作')
    await keep(path)
  }
  await until(mayAsk)
  await onDevice.link.remove()
  await follow(link)
}

/** Deep links: opens what the link that has opened the app points to, if the person may see it. */
export const browserOpen = ({ path }: { path: string }) => open(path)

const KEPT_MS = 3_600_000

/** Goes on with a link that waited for a sign-in when the app ended. */
export const openLeftLink = async () => {
  const { path = '', at = 0 } = await onDevice.link.read()
  if (!latest && Math.abs(Date.now() - at) < KEPT_MS) await open(path, true)
}
