import { request as ask } from 'node:http'
import WebSocket from 'ws'

/** A file as the app hands it to the phone, which reads it itself. */
interface FilePart {
  headers: Record<string, string>
  uri?: string
  string?: string
  bytes?: () => Promise<Uint8Array>
}
type PhoneForm = FormData & { getParts(): FilePart[] }

const isForm = (body: unknown): body is PhoneForm => typeof body === 'object' && body !== null && 'getParts' in body

const BOUNDARY = 'kivo-line'
const written = async (form: PhoneForm) => {
  const pieces: Uint8Array[] = []
  for (const { headers, string, bytes } of form.getParts()) {
    const head = Object.entries(headers).map(([name, value]) => `${name}: ${value}\r\n`)
    pieces.push(Buffer.from(`--${BOUNDARY}\r\n${head.join('')}\r\n`))
    pieces.push(bytes ? await bytes() : Buffer.from(string ?? ''), Buffer.from('\r\n'))
  }
  return Buffer.concat([...pieces, Buffer.from(`--${BOUNDARY}--\r\n`)])
}

/** What stands before the service. While that is away, it answers each request with a page of its own. */
export const gateway = { isAlone: false, answering: 0, asked: 0 }

const page = '<html><head><title>503 Service Unavailable</title></head><body><center>nginx</center></body></html>'
const gatewaysOwn = {
  ok: false,
  status: 503,
  headers: { get: (name: string) => (name === 'content-type' ? 'text/html' : null) },
  text: async () => page,
}

/** What the phone's own `fetch` does, over this machine's line: one header may come more than once. */
const fetch = async (address: string, { method = 'GET', headers, body, signal }: RequestInit = {}) => {
  const form = isForm(body)
  const content = form ? await written(body) : (body as string | undefined)
  const type = form && { 'content-type': `multipart/form-data; boundary=${BOUNDARY}` }
  return new Promise((answered, failed) => {
    const request = ask(
      address,
      { agent: false, method, headers: { ...(headers as Record<string, string>), ...type } },
      reply => {
        const chunks: Buffer[] = []
        reply.on('data', chunk => chunks.push(chunk))
        reply.once('error', failed)
        reply.once('end', () => {
          const status = reply.statusCode ?? 0
          const get = (name: string) => [reply.headers[name.toLowerCase()]].flat().join(', ') || null
          answered({ ok: status < 400, status, headers: { get }, text: async () => `${Buffer.concat(chunks)}` })
        })
      },
    )
    request.once('error', failed)
    signal?.addEventListener('abort', () => request.destroy(new Error('Aborted')))
    request.end(content)
  })
}

/** A line for one run of the app, to be called when the app has put its own in place. It ends with the run. */
export const openLine = () => {
  const open = new Set<WebSocket>()
  let isOpen = true
  const lost = () => new Promise<never>(() => {})
  class Line extends WebSocket {
    constructor(address: string) {
      super(address)
      // The app hears of it by the close that follows.
      this.on('error', () => {})
      if (isOpen) open.add(this)
      else this.terminate()
    }
  }
  const ask = async (...asked: Parameters<typeof fetch>) => {
    gateway.asked++
    gateway.answering++
    try {
      return await (gateway.isAlone ? gatewaysOwn : fetch(...asked))
    } finally {
      gateway.answering--
    }
  }
  const own = { WebSocket: Line, fetch: (...asked: Parameters<typeof fetch>) => (isOpen ? ask(...asked) : lost()) }
  for (const [name, value] of Object.entries(own)) {
    Object.defineProperty(globalThis, name, { value, configurable: true })
  }
  return () => {
    isOpen = false
    for (const socket of open) socket.terminate()
  }
}
