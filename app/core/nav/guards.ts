import { error } from '#/core/error/error'
import { ToastService } from '#/core/feedback/Toast'
import { net } from '#/core/net/NetClient'
import { openForResult } from '#/core/router/openForResult'
import { router } from '#/core/router/router'
import type { SceneKey } from '#/core/router/scenes'
import { state } from '#/core/state/AppState'
import { isSeeker, signedInUserId } from '#/core/state/session'
import { i } from '#/data/I18n'
import { settings } from '#/settings'
import { checkLogout } from './checkLogout'
import { mayPublish } from './mayPublish'
import { pass, prerequisites } from './prerequisites'

/** Guards against a race: whether the person is still on the screen where they pressed. */
type IsStill = () => boolean
/** Whether navigation may go on. What it asks the server, a person waits for who has pressed something. */
type Guard = (isStill: IsStill) => Promise<boolean>

const otherUser = (id?: string) => async () => !id || (await checkLogout(id, true)) === 'success'

const refuseDeregistered = ({ valid }: { valid?: number }, words: string) => {
  if (valid === 0) ToastService.show(words)
  return valid !== 0
}

const ownAccount: Guard = async () => {
  const { _id: id } = state.user
  return (
    !id ||
    refuseDeregistered(
      await net.get('/api/user/get', { id, select: 'valid, name, card' }),
      i(`您当前账号出现异常，请联系客服协助对应（微信：${settings.serviceWechat}）`),
    )
  )
}

const gone = new Set<string>()
/** Whether somebody has pressed this position whose recruiter had left: it leaves the list that still shows it. */
export const hasRecruiterLeft = (id: string) => gone.has(id)

const position = (id?: string) => async () => {
  if (!id || refuseDeregistered(await net.get('/api/position/get', { id, select: 'valid' }), i('该用户已注销'))) {
    return true
  }
  gone.add(id)
  return false
}

/** `toItBasic` says that the person signs in for IT cases. If they close the form without an account, it no longer holds. */
const signInForItCases = async () => {
  state.toItBasic = true
  await openForResult('account', { reset: false })
  if (!signedInUserId()) state.toItBasic = false
}

const itReader: Guard = async isStill => {
  const gates = [
    prerequisites.account(signInForItCases),
    prerequisites.name(() => router.open('itBasicInformation', { mod: 'perfectResume' })),
    prerequisites.itHistory(() => router.open('itResumeDetail', { mod: 'perfectResume' })),
  ]
  return (await pass(gates, isStill)) === 'through'
}

const checkCanPublish: Guard = async isStill => {
  const answer = await net.get('/api/user/checkCanPublish')
  return isStill() && mayPublish(answer, router.openLoosely)
}

interface GuardedParams {
  id?: string
  positionId?: string
}

const person = ({ id }: GuardedParams) => [otherUser(id)]
const publishing = ({ id }: GuardedParams) => (id ? [ownAccount] : [ownAccount, checkCanPublish])

const guarded: { [Key in SceneKey]?: (params: GuardedParams) => Guard[] } = {
  itPosition: ({ id }) => (isSeeker() ? [position(id), itReader] : []),
  itCasePerson: person,
  corpPerson: person,
  corpPersonV2: person,
  corpPersonV3: person,
  friendDetail: person,
  jobSummary: ({ positionId }) => [position(positionId)],
  publishDetail: publishing,
  publishArbeit: publishing,
  publishITCase: publishing,
  publishTalent: publishing,
}

export const isGuarded = (key: SceneKey) => key in guarded

/** Runs a scene's guards one after another; false as soon as one refuses. */
export const runGuards = async (key: SceneKey, params: GuardedParams, isStill: IsStill = () => true) => {
  for (const guard of guarded[key]?.(params) ?? []) if (!(await guard(isStill)) || !isStill()) return false
  return true
}

/** The same; a request that fails is told, and refuses, too. */
export const mayOpenScene = async (key: SceneKey, params: GuardedParams, isStill?: IsStill) => {
  try {
    return await runGuards(key, params, isStill)
  } catch (failure) {
    void error.perform(failure)
    return false
  }
}
