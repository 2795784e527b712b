import qs from 'qs'
import { CONFIG } from '#/core/CONFIG'
import { CustomError } from '#/core/error/CustomError'
import { http } from '#/platform/http'
import type { ApiEnvelope, Got, Method, PathOf, Sent } from '#contract'

class NetClient {
  cookie?: string
  csrftoken?: string
  connected = true
  readonly config = CONFIG

  get<P extends PathOf<'GET'>>(path: P, query?: Sent<'GET', P>, waiting = true): Promise<Got<'GET', P>> {
    void waiting
    return this.send<Got<'GET', P>>('GET', `${path}?${qs.stringify(query)}`)
  }
  post<P extends PathOf<'POST'>>(path: P, body?: Sent<'POST', P>, waiting = true): Promise<Got<'POST', P>> {
    void waiting
    return this.send<Got<'POST', P>>('POST', path, body)
  }
  put<P extends PathOf<'PUT'>>(path: P, body?: Sent<'PUT', P>, waiting = true): Promise<Got<'PUT', P>> {
    void waiting
    return this.send<Got<'PUT', P>>('PUT', path, body)
  }
  remove<P extends PathOf<'DELETE'>>(path: P, body?: Sent<'DELETE', P>, waiting = true): Promise<Got<'DELETE', P>> {
    void waiting
    return this.send<Got<'DELETE', P>>('DELETE', path, body)
  }

  private async send<T>(method: Method, path: string, body?: unknown): Promise<T> {
    const reply = await http(CONFIG.HOST + path, {
      method,
      headers: { 'content-type': 'application/json' },
      ...(method !== 'GET' && { body: JSON.stringify(body ?? {}) }),
    })
    const envelope: ApiEnvelope<T> = await reply.json()
    if (envelope.error) throw new CustomError(envelope.error.code, envelope.error.message)
    return envelope.data as T
  }
}

export const net = new NetClient()
