import type { Api, Call } from '../contract/index.ts'
import type { Outbox } from './fakes/outbox.ts'
import type { Files } from './http/files.ts'
import type { Session, Sessions } from './http/session.ts'
import type { Untrusted } from './records/input.ts'
import type { Store } from './records/store.ts'
import type { Person } from './rights/rights.ts'

/** Services that all handlers share. */
export interface ServiceContext {
  /** Scheme and host of links in mails: the Host header of a request cannot be trusted. */
  home: string
  /** Public scheme and host from HOME_URL; unset unless the service runs behind a proxy. */
  origin?: string
  /** Key of the outbox page: behind a proxy every request seems to come from this machine. */
  key: string
  store: Store
  sessions: Sessions
  outbox: Outbox
  files: Files
  /** Skips the validation of requests, so that tests reach the checks of the handlers. */
  takesAnyForm?: boolean
  /** Omits empty optional values from replies, as another server may do. */
  leavesOutEmpty?: boolean
}

export interface RequestContext extends ServiceContext {
  /** The signed-in user; undefined for guests. */
  me?: Person
  session?: Session
  /** Scheme and host under which the client reached the service. */
  origin: string
  /** The client's network address. */
  address: string
  /** Adds a header to the reply. */
  header: (headers: Record<string, string>) => void
}
export interface SignedInContext extends RequestContext {
  me: Person
  session: Session
}

type Handler<C extends Call, Who> = (
  body: Untrusted<Api[C]['in']>,
  context: Who,
) => Api[C]['out'] | Promise<Api[C]['out']>

/** Handlers that also answer guests. */
export type PublicHandlers = { [C in Call]?: Handler<C, RequestContext> }
/** Handlers that need a session; without one the reply is 401. */
export type SignedInHandlers = { [C in Call]?: Handler<C, SignedInContext> }
