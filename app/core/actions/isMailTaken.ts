import { net, toast } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'

/** Checks if a mail address belongs to another account, and shows a message if so. */
export const isMailTaken = async (email: string) => {
  const owner = await net.get('/api/user/get', { condition: { email } })
  const isTaken = Boolean(owner?._id) && owner._id !== appModel.user._id
  if (isTaken) toast.show('当前邮箱已被其他用户绑定，请更换邮箱后重试。')
  return isTaken
}
