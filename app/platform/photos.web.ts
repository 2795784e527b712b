import { permissions } from './permissions'
import type { photos as phone } from './photos'
import { showPicture } from './showPicture.web'

export const photos: typeof phone = {
  async save(picture) {
    if ((await permissions.ask('photos')) !== 'granted') return 'denied'
    await showPicture(picture)
    return 'shown'
  },
}
