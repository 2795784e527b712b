import { i, log } from '#/core/ServiceHub'
import { alert } from '#/platform/alert'
import { os } from '#/platform/os'
import { phone } from '#/platform/phone'
import { photos } from '#/platform/photos'

const wayThere = {
  ios: '请点击“设置>照片”，允许Kivo访问您的相册。',
  android: '请点击“设置>权限>存储>允许”，允许Kivo访问您的相册。',
}

const offerSettings = () =>
  alert(i('提示'), wayThere[os], [
    { text: '取消', cancels: true },
    { text: '设置', onPress: () => phone.openSettings().catch(() => {}) },
  ])

/** Saves a picture, given as a path or data URL, in the photo library and shows the result. */
export const savePhoto = async (picture: string) => {
  try {
    const saving = await photos.save(picture)
    if (saving === 'saved') alert('', '保存成功')
    if (saving === 'denied') offerSettings()
  } catch (failure) {
    log.error('A picture was not saved', failure)
  }
}
