import { CONFIG } from '#/core/CONFIG'
import { CustomError } from '#/core/error/CustomError'
import { markAsGatewayReply } from '#/core/error/failureKind'
import { objectid } from '#/core/utils/objectid'
import { files } from '#/platform/files'

export interface Download {
  /** Id of a stored picture or file; names the copy on the device, with `end` behind it where it has no ending. */
  key?: string
  end?: string
  prefix?: string
  /** Source and place of a file that is not known by its id. */
  url?: string
  path?: string
  /** An earlier copy will do. */
  cache?: boolean
}

const IDLE_TIMEOUT_MS = 30_000

/** A slow download may go on as long as something comes; without progress it times out. */
const fetchTo = async (source: string, path: string) => {
  const stop = new AbortController()
  let timer: ReturnType<typeof setTimeout> | undefined
  const onProgress = () => {
    clearTimeout(timer)
    timer = setTimeout(() => stop.abort(), IDLE_TIMEOUT_MS)
  }
  onProgress()
  try {
    const status = await files.download(source, path, { signal: stop.signal, onProgress })
    if (status >= 300) throw new CustomError(status)
  } catch (error) {
    throw stop.signal.aborted ? new CustomError(408) : error
  } finally {
    clearTimeout(timer)
  }
}

/** A gateway or a hotspot may answer with a page of its own: kept under the file's name, it would come back each time. */
const refusePage = async (path: string) => {
  if (/^\s*<(!doctype|html)/i.test(await files.head(path, 40))) throw markAsGatewayReply(new CustomError(200))
}

/** Atomic: the file gets its final name once it is whole. */
const fetchWhole = async (source: string, path: string) => {
  const part = `${path}.${objectid()}`
  try {
    await fetchTo(source, part)
    await refusePage(part)
    await files.move(part, path)
  } catch (error) {
    await files.remove(part)
    throw error
  }
}

const running = new Map<string, Promise<void>>()

/** Deduplicates downloads: whoever asks for a file that is on its way waits for that one. */
const fetchOnce = (source: string, path: string) => {
  const begun = running.get(path) ?? fetchWhole(source, path).finally(() => running.delete(path))
  running.set(path, begun)
  return begun
}

const cachePath = (name: string) => {
  if (/[/\\]|^\.*$/.test(name)) throw new CustomError('E_FILE_NAME', `"${name}" is no file name`)
  return files.inCaches(name)
}

export const downloadTo = async ({
  key = '',
  end = '',
  prefix = CONFIG.IMAGE_PREFIX,
  cache = true,
  ...at
}: Download) => {
  const path = at.path ?? cachePath(key.includes('.') ? key : key + end)
  if (!cache || !(await files.exists(path))) await fetchOnce(at.url ?? prefix + key, path)
  return files.address(path)
}
