import { localService } from '#/platform/localService'

/*
 * Settings of a deployment, from the environment of the build. EXPO_PUBLIC_… values are written into the bundle: no
 * secrets here. The defaults fit the local service. The names must be written in full, as the bundler replaces them as
 * text.
 */
const host = process.env.EXPO_PUBLIC_HOST || localService

export const settings = {
  /** EXPO_PUBLIC_HOST: scheme and host of the REST server, without a closing "/". */
  host,
  /** EXPO_PUBLIC_H5: base address of the web pages that the app shows inside itself. */
  h5: process.env.EXPO_PUBLIC_H5 || `${host}/h5`,
  /** EXPO_PUBLIC_WEB_HOST: the web site on which a resume is uploaded from a computer. */
  webHost: process.env.EXPO_PUBLIC_WEB_HOST || host,
  /** EXPO_PUBLIC_RECRUITER_HOST: the web site on which recruiters write IT cases at a computer. */
  recruiterHost: process.env.EXPO_PUBLIC_RECRUITER_HOST || host,
  /** EXPO_PUBLIC_SHARE_HOST: base address of shared pages. */
  shareHost: process.env.EXPO_PUBLIC_SHARE_HOST || host,
  /** EXPO_PUBLIC_IMAGE_PREFIX: address before the id of a stored picture, with its closing "/". */
  imagePrefix: process.env.EXPO_PUBLIC_IMAGE_PREFIX || `${host}/image/`,
  /** EXPO_PUBLIC_FILE_PREFIX: address before the id of a stored file, with its closing "/". */
  filePrefix: process.env.EXPO_PUBLIC_FILE_PREFIX || `${host}/file/`,
  /** EXPO_PUBLIC_NIM_APPKEY: app key of the NIM messaging service, 32 hexadecimal digits; empty: the local service carries the messages. The server has to answer 'GET /api/account/imToken'. */
  nimAppKey: process.env.EXPO_PUBLIC_NIM_APPKEY || '',
  /** EXPO_PUBLIC_IM_LOG: "true" sends the messaging log to the server. */
  imLog: process.env.EXPO_PUBLIC_IM_LOG === 'true',
  /** EXPO_PUBLIC_APPSTORE_ID: "id" and the number of the app in the App Store. */
  appStoreId: process.env.EXPO_PUBLIC_APPSTORE_ID || 'id0000000000',
  /** EXPO_PUBLIC_ANDROID_ID: application id on Android. */
  androidId: process.env.EXPO_PUBLIC_ANDROID_ID || 'jp.kivo.app',
  /** EXPO_PUBLIC_APPSFLYER_KEY: developer key of the attribution service. */
  appsFlyerKey: process.env.EXPO_PUBLIC_APPSFLYER_KEY || '',
  /** EXPO_PUBLIC_APPSFLYER_APP_ID: the number of the app in the App Store, as the attribution service wants it. */
  appsFlyerAppId: process.env.EXPO_PUBLIC_APPSFLYER_APP_ID || '',
  /** EXPO_PUBLIC_ANALYTICS: address that takes what people do, a JSON record each; without a server of your own the local service. */
  analytics: process.env.EXPO_PUBLIC_ANALYTICS || (process.env.EXPO_PUBLIC_HOST ? '' : `${host}/api/analytics/add`),
  /** EXPO_PUBLIC_RESUME_MAIL: mailbox that takes resumes. */
  resumeMail: process.env.EXPO_PUBLIC_RESUME_MAIL || 'resume@kivo.invalid',
  /** EXPO_PUBLIC_SERVICE_WECHAT: WeChat account of the customer service, also for the local service. */
  serviceWechat: process.env.EXPO_PUBLIC_SERVICE_WECHAT || 'kivo_service',
  /** EXPO_PUBLIC_REGISTRATION: the operator's registration, shown below the identity choice. */
  registration: process.env.EXPO_PUBLIC_REGISTRATION || '厚生労働省許可 13-ユ-000000',
  /**
   * EXPO_PUBLIC_TRUSTED_HOSTS: further hosts, joined by commas, whose pages may do in the app what the service's own may:
   * others only open screens, without chats.
   */
  trustedHosts: (process.env.EXPO_PUBLIC_TRUSTED_HOSTS || '').split(',').filter(Boolean),
}
