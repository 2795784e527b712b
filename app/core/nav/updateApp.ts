import { CONFIG } from '#/core/CONFIG'
import { CONST } from '#/core/CONST'
import { ask } from '#/core/feedback/ask'
import { ToastService } from '#/core/feedback/Toast'
import { Log } from '#/core/log/Log'
import { i } from '#/data/I18n'
import { device } from '#/platform/device'
import { os } from '#/platform/os'
import { phone } from '#/platform/phone'

/** Manufacturer of the phone; empty if unknown. */
export const getManufacturer = () => device.manufacturer

/** Download pages of the newest version. */
export const downloadPages = {
  appStore: () => `https://apps.apple.com/app/${CONST.APPSTORE.IOS_ID}`,
  huaweiMarket: () => `appmarket://details?id=${CONST.APPSTORE.ANDROID_ID}`,
  web: () => new URL('/h5/#/wechatDownLoad', CONFIG.H5).href,
}

const downloadPage = () => {
  if (os === 'ios') return downloadPages.appStore()
  return /huawei/i.test(getManufacturer()) ? downloadPages.huaweiMarket() : downloadPages.web()
}

const leave = () =>
  phone.openUrl(downloadPage()).catch(failure => {
    Log.error(failure)
    ToastService.show('升级失败，请联系客服')
  })

/** Offers to open the download page, unless the newest version is installed. */
export const updateApp = async ({ version = '', removeVersion = '' } = {}) => {
  if (version && version === removeVersion) return ToastService.show(i('已经是最新版本'))
  if (device.isEmulator) return
  const question = i('您将离开当前应用，前往下载最新版本。确认前往吗？')
  void ask(question, { yes: i('前往下载') }).then(agreed => void (agreed && leave()))
}
