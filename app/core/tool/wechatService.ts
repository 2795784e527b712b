import { i, log, net, toast } from '#/core/ServiceHub'
import { wechat } from '#/platform/wechat'

/** Opens the talk with the customer service, which is held in WeChat. */
export const getWechatService = async () => {
  if (!(await wechat.installed())) return toast.show(i('未检测到微信App，请先安装微信App'))
  try {
    const { errMsg, corpId, url } = await net.get('/api/user/getWechatService', {})
    if (errMsg) toast.show(i(errMsg))
    else wechat.getWeiXinSupport(corpId, url)
  } catch (failure) {
    log.error(failure)
  }
}
