import { error, i, net, toast } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import type { Identity } from '#contract'

/** Sends a message to the customer service; resolves with false on failure. */
export const sendHelp = async (content: string, thanks = i('反馈已提交'), from: Identity = 'recruit') => {
  try {
    await net.get('/api/help/add', { data: { user: appModel.user._id ?? '', content, from } })
    toast.show(thanks)
    return true
  } catch (failure) {
    void error.perform(failure)
    return false
  }
}
