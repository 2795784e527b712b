import { log, toast } from '#/core/ServiceHub'
import { downloadPages } from '#/core/tool'
import { device } from '#/platform/device'
import { phone } from '#/platform/phone'

const markets = { huawei: downloadPages.huaweiMarket }

/** The only way forward from an unsupported version: falls back to the web page if the app store cannot be opened. */
const leaveFor = async (page: string) => {
  if (device.isEmulator) return
  try {
    await phone.openUrl(page)
  } catch (failure) {
    log.error(page, failure)
    await phone.openUrl(downloadPages.web()).catch(() => toast.show('升级失败，请联系客服'))
  }
}

export class VersionErrorModel {
  onIosUpdate = () => leaveFor(downloadPages.appStore())
  onAndroidUpdate = (market: keyof typeof markets) => leaveFor(markets[market]())
}
