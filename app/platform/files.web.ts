import { noReply } from '#/platform/exchange'

export interface Attachment {
  /** Where the file lies, as a path or an address. */
  address: string
  name: string
  type: string
}

/** A page may not write to the disk: its files live as long as it does. */
const kept = new Map<string, { content: Blob; address: string }>()

const keep = (path: string, content: Blob) => {
  const before = kept.get(path)
  if (before) URL.revokeObjectURL(before.address)
  kept.set(path, { content, address: URL.createObjectURL(content) })
}
const contentOf = async (path: string) => kept.get(path)?.content ?? (await fetch(path)).blob()

export const files = {
  /** The path of a file in the directory that the system may empty when it needs room. */
  inCaches: (name: string) => `/caches/${name}`,
  /** A file of the device as pictures, viewers and uploads take it. */
  address: (path: string) => kept.get(path)?.address ?? path,
  exists: async (path: string) => kept.has(path) || path.startsWith('blob:'),
  copy: async (from: string, to: string) => keep(to, await contentOf(from)),
  async move(from: string, to: string) {
    const file = kept.get(from)
    if (!file) return keep(to, await contentOf(from))
    await files.remove(to)
    kept.delete(from)
    kept.set(to, file)
  },
  async remove(path: string) {
    const file = kept.get(path)
    if (file) URL.revokeObjectURL(file.address)
    kept.delete(path)
  },

  /** Writes what the server answers into a file; answers the status with which it did. */
  async download(source: string, path: string, { signal }: { signal: AbortSignal; onProgress: () => void }) {
    const reply = await fetch(source, { signal, credentials: 'omit' }).catch(noReply)
    if (reply.ok) keep(path, await reply.blob().catch(noReply))
    return reply.status
  },

  /** Adds a file to a form that is to be sent. */
  async attach(form: FormData, field: string, { address, name, type }: Attachment) {
    form.append(field, new Blob([await contentOf(address)], { type }), name)
  },
}

/** Puts a file on the device, as another app that shares it would. */
export const share = (name: string, content: BlobPart) => {
  const path = `/shared/${name}`
  keep(path, new Blob([content]))
  return path
}
