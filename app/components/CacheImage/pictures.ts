import { observable } from 'mobx'
import { net } from '#/core/ServiceHub'
import { dedupe } from '#/core/tool'
import { afterFirstRows } from '#/core/utils/startPhases'
import { images, type Size } from '#/platform/image'

export interface StoredPicture {
  /** The copy on the device. */
  url: string
  /** Its own size; null where it can't be told. */
  size?: Size | null
}

/** A cache in memory of the pictures since the launch, by file id: they are drawn again without a look at the disk. */
const found = observable.map<string, StoredPicture>({}, { deep: false })

/** What could not be had, and how many times. Only the first failure is told. */
const missing = observable.map<string, number>()

/** Their copies on the device are of no use. */
const damaged = new Set<string>()

/** Deduplicated: the rows of a list often show the same picture. */
const find = dedupe(async (id: string, measured: boolean) => {
  const isQuiet = missing.has(id)
  const cache = !damaged.delete(id)
  const url = found.get(id)?.url ?? (await net.download({ key: id, end: '.png', isQuiet, cache }))
  if (!url) return void missing.set(id, pictures.misses(id) + 1)
  missing.delete(id)
  const size = measured ? await images.size(url).catch(() => null) : found.get(id)?.size
  found.set(id, { url, size })
})

export const pictures = {
  /** The picture once it can be drawn, which for a `measured` one takes its size. */
  get(id: string, measured = false) {
    const picture = found.get(id)
    return measured && picture?.size === undefined ? undefined : picture
  },

  /** A copy of it lies on the device already, as the person has just sent it. */
  keep: (id: string, url: string) => void found.set(id, { url }),

  misses: (id: string) => missing.get(id) ?? 0,

  /** Sees to it that the picture comes to lie on the device. */
  want(id: string, measured = false) {
    if (id && !pictures.get(id, measured)) afterFirstRows(() => find(id, measured))
  },

  /** The copy is damaged or gone: the system may empty the caches directory at any time. */
  lost(id: string) {
    damaged.add(id)
    found.delete(id)
  },
}
