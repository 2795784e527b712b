import { CONFIG } from '#/core/CONFIG'
import { CONST } from '#/core/CONST'
import { ask } from '#/core/feedback/ask'
import { ToastService } from '#/core/feedback/Toast'
import { Log } from '#/core/log/Log'
import { i } from '#/data/I18n'
import { device } from '#/platform/device'
import { os } from '#/platform/os'
import { phone } from '#/platform/phone'

/** The phone's maker; empty where that is not known. */
export const getManufacturer = () => device.manufacturer

/** Where the newest version is to be had. */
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

/** Offers to leave for the page with the newest version, unless that is the installed one. */
export const updateApp = async ({ version = '', removeVersion = '' } = {}) => {
  if (version && version === removeVersion) return ToastService.show(i('已经是最新版本'))
  if (device.isEmulator) return
  const question = i('您将离开当前应用，前往下载最新版本。确认前往吗？')
  void ask(question, { yes: i('前往下载') }).then(agreed => void (agreed && leave()))
}
