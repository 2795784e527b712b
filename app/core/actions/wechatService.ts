import { ToastService } from '#/core/feedback/Toast'
import { Log } from '#/core/log/Log'
import { net } from '#/core/net/NetClient'
import { i } from '#/data/I18n'
import { wechat } from '#/platform/wechat'

/** Opens the customer service in WeChat. */
export const getWechatService = async () => {
  if (!(await wechat.installed())) return ToastService.show(i('未检测到微信App，请先安装微信App'))
  try {
    const { errMsg, corpId, url } = await net.get('/api/user/getWechatService', {})
    if (errMsg) ToastService.show(i(errMsg))
    else wechat.getWeiXinSupport(corpId, url)
  } catch (failure) {
    Log.error(failure)
  }
}
