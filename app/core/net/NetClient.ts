import { CONFIG } from '#/core/CONFIG'
import { CustomError, codeOf, UnreachableError } from '#/core/error/CustomError'
import { error } from '#/core/error/error'
import { LoadingOverlay } from '#/core/feedback/LoadingOverlay'
import { apiLog } from '#/core/log/decorators'
import { Log } from '#/core/log/Log'
import { state } from '#/core/state/AppState'
import { session } from '#/core/state/session'
import { groupBy } from '#/core/utils/generic'
import { objectid } from '#/core/utils/objectid'
import { afterFirstPaint } from '#/core/utils/startPhases'
import { device } from '#/platform/device'
import { files } from '#/platform/files'
import { http } from '#/platform/http'
import { network } from '#/platform/network'
import { os } from '#/platform/os'
import type { Reply } from '#/platform/sendRequest'
import type {
  FileRecord,
  LoginRequest,
  Method,
  PathOf,
  RegisterRequest,
  ReplyOf,
  RequestOf,
  ServerUser,
} from '#contract'
import { diagnostic } from './diagnostic'
import { type Download, downloadTo } from './download'
import { queryOf } from './query'
import { dataOf, sidOf } from './reply'
import { retryAfterSuspend } from './retryAfterSuspend'

interface HeaderOptions {
  url: string
  contentType?: string
  notRecordLog?: boolean
}

/** Whether a request writes, so that lists have to reload. Logs and statistics change nothing that is shown. */
const isChange = (method: Method, path: string) =>
  (method !== 'POST' || /(add|update|upsert)\w*$/i.test(path)) && !/(Log|analytics|sms)\/add$/.test(path)

const isMissing = (value?: string) => !value || value === 'null'
const masked = (value?: string) => (isMissing(value) ? value : '***')

/** The HTTP client for the server. It holds the session and shows the loading overlay while a `waiting` request runs. */
class NetClient {
  readonly config = CONFIG
  /** The timeout of every request; while none is set, the platform's own. */
  timeoutMs?: number
  /** The device has a network connection. */
  connected = true
  /** Counts the changes on the server that the app knows of: answers from before may be stale. */
  changes = 0
  private listening = false

  /** The session's cookie; a set one means: signed in. */
  get cookie() {
    return session.cookie
  }
  set cookie(cookie) {
    session.cookie = cookie
  }
  get csrftoken() {
    return session.csrftoken
  }
  set csrftoken(csrftoken) {
    session.csrftoken = csrftoken
  }

  /** Takes the stored session up and follows the state of the network. */
  init(cookie?: string | null, csrftoken?: string | null) {
    this.cookie = cookie ?? undefined
    this.csrftoken = csrftoken ?? undefined
    if (this.listening) return
    this.listening = true
    network.onChange(connected => {
      if (this.connected && !connected) Log.debug('Network unreachable')
      this.connected = connected
    })
  }

  clear() {
    this.cookie = undefined
    this.csrftoken = undefined
  }

  @apiLog()
  get<P extends PathOf<'GET'>>(path: P, query?: RequestOf<'GET', P>, waiting = true): Promise<ReplyOf<'GET', P>> {
    const asked = queryOf(query)
    const url = CONFIG.HOST + path + (asked && (path.includes('?') ? '&' : '?') + asked)
    return this.call(waiting, () => this.send(url, { headers: this.header({ url }) }))
  }

  @apiLog()
  post<P extends PathOf<'POST'>>(path: P, body?: RequestOf<'POST', P>, waiting = true): Promise<ReplyOf<'POST', P>> {
    return this.dopost(path, body, 'POST', waiting)
  }

  @apiLog()
  put<P extends PathOf<'PUT'>>(path: P, body?: RequestOf<'PUT', P>, waiting = true): Promise<ReplyOf<'PUT', P>> {
    return this.dopost(path, body, 'PUT', waiting)
  }

  @apiLog()
  remove<P extends PathOf<'DELETE'>>(
    path: P,
    body?: RequestOf<'DELETE', P>,
    waiting = true,
  ): Promise<ReplyOf<'DELETE', P>> {
    return this.dopost(path, body, 'DELETE', waiting)
  }

  /** Invalidates all answers so far: each list reloads once it is seen again. */
  outdate() {
    this.changes++
  }

  async dopost<Data>(path: string, body: unknown = {}, method: Method = 'POST', waiting = true): Promise<Data> {
    const url = CONFIG.HOST + path
    try {
      return await this.call(waiting, () =>
        this.send(url, { method, headers: this.header({ url }), body: JSON.stringify(body) }),
      )
    } finally {
      if (isChange(method, path)) this.outdate()
    }
  }

  /** Sends a file of the device; the answer's `name` is its id on the server. */
  @apiLog()
  async upload(
    address: string,
    fields: { name?: string; type?: string; [field: string]: string | undefined } = {},
    auth: 'public' | 'private' = 'public',
    waiting = true,
  ): Promise<FileRecord> {
    const url = `${CONFIG.HOST}/api/file/add`
    const send = async () => {
      const form = new FormData()
      for (const [name, value] of Object.entries(fields)) if (value !== undefined) form.append(name, value)
      await files.attach(form, 'files', { address, name: fields.name || objectid(), type: fields.type || 'image/png' })
      form.append('auth', auth)
      const headers = this.header({ url, contentType: 'multipart/form-data', notRecordLog: true })
      return http(url, { method: 'POST', headers, body: form })
    }
    const sent = () => this.call<FileRecord>(waiting, send)
    // No retry for a file with a `kind`: the server makes a record of it, which would be there twice.
    return fields.kind ? sent() : retryAfterSuspend(sent)
  }

  /** Keeps a stored picture or file on the device and answers where; nothing when that failed, which `isQuiet` hides. */
  async download({
    waiting = false,
    isQuiet = false,
    ...wanted
  }: Download & { waiting?: boolean; isQuiet?: boolean }): Promise<string | undefined> {
    if (waiting) LoadingOverlay.show()
    try {
      return await downloadTo(wanted)
    } catch (failure) {
      if (!isQuiet) void error.perform(failure)
      return undefined
    } finally {
      if (waiting) LoadingOverlay.hide()
    }
  }

  @apiLog()
  login(body: LoginRequest, waiting = true) {
    return this.dologin(body, waiting, '/api/account/login')
  }

  @apiLog()
  register(body: RegisterRequest, waiting = true) {
    return this.dologin(body, waiting, '/api/account/register')
  }

  async dologin(body: object, waiting = true, path: string): Promise<ServerUser> {
    const url = CONFIG.HOST + path
    const reply = await this.reach(waiting, async () => {
      await this.csrf()
      return http(url, {
        method: 'POST',
        headers: this.header({ url, notRecordLog: true }),
        body: JSON.stringify(body),
      })
    })
    const user = await dataOf<ServerUser>(reply)
    this.cookie = sidOf(reply)
    return user
  }

  /** Begins an anonymous session: its cookie and the token that belongs to it. */
  async csrf() {
    const reply = await http(`${CONFIG.HOST}/api/account/csrf`)
    const token = reply.header('csrftoken')
    // A gateway's page has none, whatever its status.
    if (!reply.ok || !token) await dataOf(reply)
    this.csrftoken = token ?? undefined
    this.cookie = sidOf(reply)
  }

  /** Ends the session: here at once, on the server as soon as it hears of it. */
  logout() {
    // The request is on its way, with the session that it ends, before the session is dropped here.
    const ended = this.get('/api/account/logout')
    this.clear()
    // One that the server no longer knows has ended, too.
    return ended.catch(failure => {
      if (codeOf(failure) !== 'E_SESSION_OVER') throw failure
    })
  }

  /** The headers of one request. Without a whole session the server gets a record that tells what is missing. */
  header({ url, contentType = 'application/json', notRecordLog = false }: HeaderOptions): Record<string, string> {
    const headers = {
      cookie: this.cookie ?? '',
      'content-type': contentType,
      'csrf-token': this.csrftoken ?? '',
      'x-client-type': 'rn',
      'x-client-version': device.version,
      'x-client-os': os,
    }
    const isWhole = !isMissing(this.cookie) && !isMissing(this.csrftoken)
    if (!isWhole && !notRecordLog) this.recordMissing(url, headers)
    return headers
  }

  objectid = objectid

  /** The server's items of exactly these groups, by group; one without items is absent. */
  async getCategory(groups: string[]) {
    const query = { condition: { groups }, select: 'value, categoryId, group' }
    const { items } = await this.get('/api/category/list', query, false)
    return groupBy(
      items.map(({ group, categoryId, value, _id }) => ({ group, key: categoryId, value, id: _id })),
      'group',
    )
  }

  private recordMissing(url: string, headers: Record<string, string>) {
    const session = { cookie: masked(this.cookie), 'csrf-token': masked(this.csrftoken) }
    const { user } = state
    const send = async () => {
      const body = JSON.stringify(await diagnostic('token', { ...session, url }, user))
      await http(`${CONFIG.HOST}/api/systemLog/add`, { method: 'POST', headers, body })
    }
    afterFirstPaint(() => send().catch(() => {}))
  }

  private send(url: string, request: RequestInit) {
    return http(url, this.timeoutMs ? { ...request, signal: AbortSignal.timeout(this.timeoutMs) } : request)
  }

  private async call<Data>(waiting: boolean, send: () => Promise<Reply>): Promise<Data> {
    const { cookie } = this
    const asked = performance.now()
    try {
      return await dataOf<Data>(await this.reach(waiting, send))
    } catch (failure) {
      if (!(failure instanceof Error) || codeOf(failure) !== 401) throw failure
      // Refused for a session that has given way to another since: no reason to sign in now.
      if (cookie !== this.cookie) throw new CustomError('E_SESSION_OVER', 'refused for an earlier session')
      throw Object.assign(failure, { asked })
    }
  }

  private async reach(waiting: boolean, send: () => Promise<Reply>) {
    if (!this.connected) throw new UnreachableError()
    if (!waiting) return send()
    LoadingOverlay.show()
    try {
      return await send()
    } finally {
      LoadingOverlay.hide()
    }
  }
}

export const net = new NetClient()
