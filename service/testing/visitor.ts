import { stringify } from 'qs'
import type { PathOf, ReplyOf, RequestOf } from '../../contract/index.ts'
import type { Service } from '../start.ts'

/** HTTP client for tests that speaks to the service like the app. */
export class TestClient {
  readonly service: Service
  cookie = ''
  token = ''

  constructor(service: Service) {
    this.service = service
  }

  async ask(method: string, path: string, body?: unknown, headers: Record<string, string> = {}) {
    const isForm = body instanceof FormData
    const search = method === 'GET' && body ? `?${stringify(body)}` : ''
    const reply = await fetch(this.service.address + path + search, {
      method,
      headers: {
        // Race: the service may close an idle connection just as the next request begins.
        connection: 'close',
        cookie: this.cookie,
        'csrf-token': this.token,
        ...(isForm ? {} : { 'content-type': 'application/json' }),
        ...headers,
      },
      body: method === 'GET' ? undefined : isForm ? body : JSON.stringify(body ?? {}),
    })
    const { data, error } = reply.headers.get('content-type')?.includes('json') ? await reply.json() : {}
    return { status: reply.status, headers: reply.headers, data, error }
  }

  async #data<T>(method: string, path: string, body: unknown) {
    const { data, error } = await this.ask(method, path, body)
    if (error) throw new Error(`${method} ${path}: ${JSON.stringify(error)}`)
    return data as T
  }
  get<P extends PathOf<'GET'>>(path: P, query: RequestOf<'GET', P>) {
    return this.#data<ReplyOf<'GET', P>>('GET', path, query)
  }
  post<P extends PathOf<'POST'>>(path: P, body: RequestOf<'POST', P>) {
    return this.#data<ReplyOf<'POST', P>>('POST', path, body)
  }

  put<P extends PathOf<'PUT'>>(path: P, body: RequestOf<'PUT', P>) {
    return this.#data<ReplyOf<'PUT', P>>('PUT', path, body)
  }

  async csrf() {
    const { headers } = await this.ask('GET', '/api/account/csrf')
    this.cookie = headers.get('set-cookie') ?? ''
    this.token = headers.get('csrftoken') ?? ''
  }

  async codeFor(phone: string) {
    await this.get('/api/account/send', { condition: { mod: 'signin', phone } })
    return this.service.outbox.codeFor(phone)
  }

  async enter(path: '/api/account/login' | '/api/account/register', body: object) {
    await this.csrf()
    const answer = await this.ask('POST', path, body)
    if (!answer.error) this.cookie = answer.headers.get('set-cookie') ?? ''
    return answer
  }

  async signIn(phone: string, deviceId = phone) {
    const code = await this.codeFor(phone)
    const { data } = await this.enter('/api/account/login', {
      kind: 'sms',
      phone,
      code,
      deviceId,
      pushType: 'ios',
      pushId: '',
    })
    return data
  }
}
