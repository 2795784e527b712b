import { permissions } from './permissions'
import type { photos as phone } from './photos'
import { showPicture } from './showPicture.web'

/** An iPhone's page on the home screen would show a downloaded picture without any way back. */
const mayDownload = !('standalone' in navigator && navigator.standalone)

export const photos: typeof phone = {
  async save(picture) {
    if ((await permissions.ask('photos')) !== 'granted') return 'denied'
    if (mayDownload) {
      Object.assign(document.createElement('a'), { href: picture, download: `kivo-${Date.now()}.png` }).click()
    }
    await showPicture(picture, mayDownload ? '如果没有开始下载，' : '')
    return 'shown'
  },
}
