import { observable } from 'mobx'
import { net } from '#/core/ServiceHub'
import { images, type Size } from '#/platform/image'

export interface StoredPicture {
  /** The copy on the device. */
  url: string
  /** Its own size; null where it can't be told. */
  size?: Size | null
}

/** What has been asked for since the launch, by file id: drawn again at once, without a look at the disk. */
const found = observable.map<string, StoredPicture>({}, { deep: false })

const find = async (id: string, measured: boolean) => {
  const url = found.get(id)?.url ?? (await net.download({ key: id, end: '.png' }))
  if (!url) return
  const size = measured ? await images.size(url).catch(() => null) : found.get(id)?.size
  found.set(id, { url, size })
}

/** What is being looked for: the rows of a list often show the same picture. */
const wanted = new Set<string>()

export const pictures = {
  /** The picture once it can be drawn, which for a `measured` one takes its size. */
  get(id: string, measured = false) {
    const picture = found.get(id)
    return measured && picture?.size === undefined ? undefined : picture
  },

  /** Sees to it that the picture comes to lie on the device. */
  want(id: string, measured = false) {
    const search = `${id} ${measured}`
    if (!id || pictures.get(id, measured) || wanted.has(search)) return
    wanted.add(search)
    void find(id, measured).finally(() => wanted.delete(search))
  },

  /** The copy is gone: the system may empty the caches directory at any time. */
  lost: (id: string) => found.delete(id),
}
