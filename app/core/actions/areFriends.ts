import { error, i, net, toast } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'

/** Whether the person and somebody else are friends still; where they are not, the person hears why nothing goes out. */
export const areFriends = async (applyUser: string) => {
  try {
    const condition = { user: appModel.user._id, applyUser, status: 'agree' } as const
    const { _id } = await net.get('/api/friend/get', { condition }, false)
    if (!_id) toast.show(i('对方已经不是您的好友，消息发送失败'))
    return Boolean(_id)
  } catch (failure) {
    void error.perform(failure)
    return false
  }
}
