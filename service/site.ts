import { createHash } from 'node:crypto'
import {
  cpSync,
  createReadStream,
  existsSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmSync,
  statSync,
  utimesSync,
} from 'node:fs'
import { stat } from 'node:fs/promises'
import type { IncomingMessage, ServerResponse } from 'node:http'
import { extname, join, normalize, sep } from 'node:path'
import { pipeline } from 'node:stream/promises'
import { packer } from './packer.ts'

const types: Record<string, string> = {
  '.css': 'text/css; charset=utf-8',
  '.html': 'text/html; charset=utf-8',
  '.ico': 'image/x-icon',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.map': 'application/json; charset=utf-8',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.ttf': 'font/ttf',
  '.txt': 'text/plain; charset=utf-8',
  '.wasm': 'application/wasm',
  '.webmanifest': 'application/manifest+json',
  '.woff': 'font/woff',
  '.woff2': 'font/woff2',
}
const packed = /\.(jpg|png|woff2?)$/
/** The bundler puts a hash of the content into such names: what is there never changes. */
const hashed = /[-.][0-9a-f]{16,}\./

const fileAt = async (root: string, path: string) => {
  let file: string
  try {
    file = normalize(join(root, decodeURIComponent(path)))
  } catch {
    return undefined
  }
  if (!file.startsWith(root + sep) || file.includes('\0')) return undefined
  const found = await stat(file).catch(() => undefined)
  return found?.isFile() ? { file, size: found.size, tag: `"${found.size}-${Math.floor(found.mtimeMs)}"` } : undefined
}

/** A page goes on for as long as its version is among so many. */
const versions = 5

/**
 * Copies of the browser app that belong to the service: the built one, and before it those that people may still have
 * open. The newest comes first.
 */
export const ownSites = (built: string, folder: string) => {
  if (!existsSync(built)) return [built]
  const hash = createHash('sha256')
  for (const file of readdirSync(built, { recursive: true, withFileTypes: true }))
    if (file.isFile()) hash.update(hashed.test(file.name) ? file.name : readFileSync(join(file.parentPath, file.name)))
  const own = join(folder, hash.digest('hex').slice(0, 16))
  if (!existsSync(own)) {
    const begun = `${own}.begun`
    rmSync(begun, { recursive: true, force: true })
    cpSync(built, begun, { recursive: true, preserveTimestamps: true })
    renameSync(begun, own)
  }
  utimesSync(own, new Date(), new Date())
  const sites = readdirSync(folder)
    .map(name => join(folder, name))
    .sort((a, b) => statSync(b).mtimeMs - statSync(a).mtimeMs)
  for (const old of sites.splice(versions)) rmSync(old, { recursive: true, force: true })
  return sites
}

/**
 * A file of the built browser app, or its page for every address without an ending. What never changes is also looked
 * for in the folders of earlier versions.
 */
export const serveSite = async (
  request: IncomingMessage,
  response: ServerResponse,
  { pathname }: URL,
  [root = '', ...former]: readonly string[],
) => {
  const page = () => (extname(pathname) ? undefined : fileAt(root, 'index.html'))
  let found = pathname === '/' ? undefined : await fileAt(root, pathname)
  for (const site of hashed.test(pathname) ? former : []) found ??= await fileAt(site, pathname)
  found ??= await page()
  if (!found) return false
  const { file, size, tag } = found
  response.setHeader('cache-control', hashed.test(file) ? 'public, max-age=31536000, immutable' : 'no-cache')
  response.setHeader('content-type', types[extname(file)] ?? 'application/octet-stream')
  response.setHeader('etag', tag)
  response.setHeader('vary', 'accept-encoding')
  if (request.headers['if-none-match'] === tag) {
    response.writeHead(304).end()
    return true
  }
  const packing = packed.test(file) ? undefined : packer(request.headers['accept-encoding'])
  if (packing) {
    response.writeHead(200, { 'content-encoding': packing.name })
    await pipeline(createReadStream(file), packing.stream, response)
  } else {
    response.writeHead(200, { 'content-length': size })
    await pipeline(createReadStream(file), response)
  }
  return true
}
