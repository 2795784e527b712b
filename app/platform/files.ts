import { File, Paths } from 'expo-file-system'
import { os } from '#/platform/os'
import { throwNetworkError } from '#/platform/sendRequest'
import { fileUri } from './fileUri'

export interface Attachment {
  /** Path or URI of the file. */
  address: string
  name: string
  type: string
}

const asPath = (address: string) => decodeURIComponent(address.replace(/^file:\/\//, ''))
const asFile = (path: string) => new File(fileUri(path))

export const files = {
  /** Path in the cache folder, which the system may clear. */
  inCaches: (name: string) => `${asPath(Paths.cache.uri).replace(/\/$/, '')}/${name}`,
  /** Converts a path to a URI for pictures, viewers and uploads. */
  address: (path: string) => (os === 'android' ? fileUri(path) : path),
  exists: async (path: string) => asFile(path).exists,
  copy: (from: string, to: string) => asFile(from).copy(asFile(to), { overwrite: true }),
  move: (from: string, to: string) => asFile(from).move(asFile(to), { overwrite: true }),
  async remove(path: string) {
    const file = asFile(path)
    if (file.exists) file.delete()
  },

  /** Downloads a reply into a file; resolves with the HTTP status. */
  async download(source: string, path: string, options: { signal: AbortSignal; onProgress: () => void }) {
    try {
      await File.downloadFileAsync(source, asFile(path), { idempotent: true, ...options })
      return 200
    } catch (error) {
      const refused = /response has status:? (\d+)/.exec(String(error))
      if (refused) return Number(refused[1])
      return throwNetworkError(error)
    }
  },

  /** First bytes of a file, as text. */
  async head(path: string, length: number) {
    const handle = asFile(path).open()
    try {
      return String.fromCharCode(...(await handle.readBytes(length)))
    } finally {
      handle.close()
    }
  },

  /** Adds a file to a multipart form. */
  async attach(form: FormData, field: string, { address, name, type }: Attachment) {
    // On phones a form part contains a file's URI, which the browser's types do not know.
    const part = { uri: address, name, type, bytes: () => asFile(address).bytes() }
    form.append(field, part as unknown as Blob)
  },
}
