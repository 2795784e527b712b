import { permissions } from './permissions'
import type { photos as phone } from './photos'

export const photos: typeof phone = {
  /** The browser's downloads stand for the photo library. */
  async save(picture) {
    if ((await permissions.ask('photos')) !== 'granted') return false
    Object.assign(document.createElement('a'), { href: picture, download: `kivo-${Date.now()}.png` }).click()
    return true
  },
}
