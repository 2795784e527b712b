import { settings } from '#/settings'

export const CONFIG = {
  HOST: settings.host,
  H5: settings.h5,
  IMAGE_PREFIX: settings.imagePrefix,
  FILE_PREFIX: settings.filePrefix,
  NIM_APPKEY: settings.nimAppKey,
  HOST_SHARE: settings.shareHost,
  IM_LOG: settings.imLog,
} as const
