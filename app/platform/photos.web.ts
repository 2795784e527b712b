import { permissions } from './permissions'
import type { photos as phone } from './photos'
import { showPicture } from './showPicture.web'

/** An iPhone's page on the home screen would show a downloaded picture without any way back. */
const mayDownload = !('standalone' in navigator && navigator.standalone)

/** Many programs only open a picture whose file name ends with its type. */
const fileNameOf = async (picture: string) => {
  const { type } = await (await fetch(picture)).blob()
  const [, ending = 'png'] = /^image\/(\w+)/.exec(type) ?? []
  return `kivo-${Date.now()}.${ending}`
}

export const photos: typeof phone = {
  async save(picture) {
    if ((await permissions.ask('photos')) !== 'granted') return 'denied'
    if (mayDownload) {
      Object.assign(document.createElement('a'), { href: picture, download: await fileNameOf(picture) }).click()
    }
    await showPicture(picture, mayDownload ? '如果没有开始下载，' : '')
    return 'shown'
  },
}
