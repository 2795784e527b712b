import { router } from '#/core/router/router'
import { isSceneKey, type SceneKey } from '#/core/router/scenes'
import { error, helper, i, net, toast } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { ask } from '#/core/tool/ask'
import { askToSignIn } from '#/core/tool/askToSignIn'
import { settings } from '#/settings'

/** Whether navigation may go on. */
type Guard = () => Promise<boolean>

/** The person went another way: whoever waits here waits for good. */
const elsewhere = new Promise<never>(() => {})

/** Leads whoever agrees to another screen in place of the one asked for. */
const offer = async (agreed: Promise<boolean>, open: () => void) => {
  if (!(await agreed)) return false
  open()
  return elsewhere
}

const otherUser = (id?: string) => async () => !id || (await helper.checkLogout(id)) === 'success'

const refuseDeregistered = ({ valid }: { valid?: number }, words: string) => {
  if (valid === 0) toast.show(words)
  return valid !== 0
}

const ownAccount: Guard = async () => {
  const { _id: id } = appModel.user
  return (
    !id ||
    refuseDeregistered(
      await net.get('/api/user/get', { id, select: 'valid, name, card' }, false),
      i(`您当前账号出现异常，请联系客服协助对应（微信：${settings.serviceWechat}）`),
    )
  )
}

const position = (id?: string) => async () =>
  !id || refuseDeregistered(await net.get('/api/position/get', { id, select: 'valid' }, false), i('该用户已注销'))

const checkLogin: Guard = async () => {
  if (net.cookie) return true
  return offer(askToSignIn(), () => {
    appModel.toItBasic = true
    router.open('account', { reset: false })
  })
}

const checkBasicInfo: Guard = async () =>
  !!appModel.user.name ||
  offer(ask(i('请先完善基本信息后再进行此操作')), () => router.open('itBasicInformation', { mod: 'perfectResume' }))

const checkItHistory: Guard = async () => {
  const { _id: user, isItHistoryComplete } = appModel.user
  if (isItHistoryComplete) return true
  const { itHistory } = await net.get('/api/resume/get', { condition: { user } }, false)
  if (itHistory?.workStartTime) return true
  return offer(ask(i('请先完善IT履历后再进行此操作')), () => router.open('itResumeDetail', { mod: 'perfectResume' }))
}

const checkCanPublish: Guard = async () => {
  const { remind = '', toPage, param } = (await net.get('/api/user/checkCanPublish', {}, false)) ?? {}
  if (!remind && !toPage) return true
  if (toPage && isSceneKey(toPage)) return offer(ask(remind), () => router.openLoosely(toPage, param))
  toast.confirm(i('提示'), remind, [i('确定')])
  return false
}

interface GuardedParams {
  id?: string
  positionId?: string
}

const person = ({ id }: GuardedParams) => [otherUser(id)]
const publishing = ({ id }: GuardedParams) => (id ? [ownAccount] : [ownAccount, checkCanPublish])

const guarded: { [Key in SceneKey]?: (params: GuardedParams) => Guard[] } = {
  itPosition: ({ id }) =>
    appModel.user.setting?.identity === 'jobhunt' ? [position(id), checkLogin, checkBasicInfo, checkItHistory] : [],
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

/** Runs a scene's guards one after another; false as soon as one refuses or its request fails. */
export const mayOpen = async (key: SceneKey, params: GuardedParams) => {
  try {
    for (const guard of guarded[key]?.(params) ?? []) if (!(await guard())) return false
    return true
  } catch (failure) {
    void error.perform(failure)
    return false
  }
}
