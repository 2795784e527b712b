import { emitter, net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import type { RemarkField } from '#contract'

/** Where the person's own name for the other one stands. */
export const remarkFieldOf = (applicant: string | undefined): RemarkField =>
  applicant === appModel.user._id ? 'userRemark' : 'applyUserRemark'

/** A friend whom a chat gives another name has it among the friends, too. */
export const renameFriend = async (applyUser: string, remark: string) => {
  const condition = { user: appModel.user._id, applyUser, status: 'agree' } as const
  const { _id, applyUser: applicant, user } = await net.get('/api/friend/get', { condition }, false)
  if (!_id) return
  const pair = { applyUser: applicant, user }
  await net.put('/api/friend/update', { condition: pair, data: { [remarkFieldOf(applicant)]: remark } }, false)
  emitter.emit('reloadMyFriends')
}
