import { request as ask } from 'node:http'
import WebSocket from 'ws'

/** A file within a form, which phones read by themselves. */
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

/** Fake gateway before the service; while that is down, it answers each request with an HTML page. */
export const gateway = { isAlone: false, answering: 0, asked: 0 }

const page = '<html><head><title>503 Service Unavailable</title></head><body><center>nginx</center></body></html>'
const gatewaysOwn = {
  ok: false,
  status: 503,
  headers: { get: (name: string) => (name === 'content-type' ? 'text/html' : null) },
  text: async () => page,
}

/** Phones' `fetch` over a local connection; allows repeated headers. */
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

/** Network connection of one app run. Call it after the app has installed its own clients; it closes with the run. */
export const openLine = () => {
  const open = new Set<WebSocket>()
  let isOpen = true
  class Line extends WebSocket {
    constructor(address: string) {
      super(address)
      // The app handles the close event that follows.
      this.on('error', () => {})
      if (isOpen && connection.isConnected) open.add(this)
      else this.terminate()
    }
  }
  const ask = async (...asked: Parameters<typeof fetch>) => {
    if (!connection.isConnected) throw new TypeError('Network request failed')
    gateway.asked++
    gateway.answering++
    try {
      return await (gateway.isAlone ? gatewaysOwn : fetch(...asked))
    } finally {
      gateway.answering--
    }
  }
  /** Never resolves once the app has ended, as it would go on. */
  const askWhileOpen = (...asked: Parameters<typeof fetch>) =>
    new Promise((answered, failed) => {
      if (!isOpen) return
      ask(...asked).then(
        reply => isOpen && answered(reply),
        error => isOpen && failed(error),
      )
    })
  const own = { WebSocket: Line, fetch: askWhileOpen }
  for (const [name, value] of Object.entries(own)) {
    Object.defineProperty(globalThis, name, { value, configurable: true })
  }
  return () => {
    isOpen = false
    for (const socket of open) socket.terminate()
  }
}
