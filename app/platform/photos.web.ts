import { permissions } from './permissions'
import type { photos as phone } from './photos'

export const photos: typeof phone = {
  /** Saves the picture as a download. */
  async save(picture) {
    if ((await permissions.ask('photos')) !== 'granted') return false
    Object.assign(document.createElement('a'), { href: picture, download: `kivo-${Date.now()}.png` }).click()
    return true
  },
}
