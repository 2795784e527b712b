import type { IncomingMessage, ServerResponse } from 'node:http'
import { matcher } from './condition.ts'
import { Fault } from './fault.ts'
import type { Desk } from './handler.ts'
import type { Kind, Kinds } from './kinds.ts'
import { fields, text } from './outside.ts'
import { escaped, page } from './pages/page.ts'
import { jsonBody, sendJson, sendPage } from './request.ts'
import type { Settings } from './settings.ts'

/*
 * For whoever runs the service on this machine: what would have gone out, and helpers to try what seldom happens.
 * Another machine never reaches these pages, nor does a web page that some other server has sent.
 */

export const isLoopback = (address = '') => /^(::ffff:)?127\.|^\[?::1\]?$|^localhost$/.test(address)

const outbox = ({ outbox }: Desk) =>
  page(
    'Outbox',
    `<p>What would have gone out to people, the newest first.</p>${outbox
      .list()
      .map(
        ({ at, by, to = '', title = '', text = '' }) =>
          `<article><small>${at.slice(0, 19).replace('T', ' ')} · ${by} · ${escaped(to)}</small><p><b>${escaped(title)}</b> ${escaped(text)}</p></article>`,
      )
      .join('')}`,
    'en',
    '<meta http-equiv="refresh" content="5">',
  )

const helpers = page(
  'Local helpers',
  `<p><a href="/local/outbox">/local/outbox</a>: codes, mails and notices; <a href="/local/outbox.json">as JSON</a>.</p>
<h2>Only while the service listens on this machine alone</h2><p>Each takes a POST with JSON.</p>
<p><b>/local/change</b> sets fields of every record of a kind that a condition finds, or removes them:</p>
<pre>{"kind": "version", "condition": {"os": "ios", "kind": "min"}, "data": {"version": "9.0.0"}}
{"kind": "code", "condition": {"_id": "819000000001"}, "data": {"until": 0}}
{"kind": "session", "remove": true}</pre>
<p><b>/local/fail</b> lets the next requests for a path fail; status 0 cuts the line:</p>
<pre>{"path": "/api/account/get", "status": 500, "times": 1}</pre>`,
  'en',
)

const failures = new WeakMap<Desk, Map<string, { status: number; times: number }>>()

/** Fails a request that was told to fail. */
export const failsByHand = (response: ServerResponse, path: string, desk: Desk) => {
  const planned = failures.get(desk)?.get(path)
  if (!planned?.times) return false
  planned.times--
  if (planned.status) sendJson(response, planned.status, { error: { code: planned.status, message: '' } })
  else response.destroy()
  return true
}

const change = (body: Readonly<Record<string, unknown>>, { store }: Desk) => {
  const kind = text(body.kind) as Kind
  const found = store.all(kind, matcher(body.condition))
  for (const record of found) {
    if (body.remove) store.remove(kind, record)
    else store.update(kind, record, fields(body.data) as Partial<Kinds[Kind]>)
  }
  return { found: found.length }
}

const fail = (body: Readonly<Record<string, unknown>>, desk: Desk) => {
  const planned = failures.get(desk) ?? new Map()
  failures.set(desk, planned.set(text(body.path), { status: Number(body.status), times: Number(body.times ?? 1) }))
  return {}
}

export const answerLocal = async (
  request: IncomingMessage,
  response: ServerResponse,
  { pathname }: URL,
  desk: Desk,
  { host }: Settings,
) => {
  const asked = new URL(`http://${request.headers.host}`).hostname
  if (!isLoopback(request.socket.remoteAddress) || !isLoopback(asked)) return false
  if (pathname === '/local/outbox') sendPage(response, 200, outbox(desk))
  else if (pathname === '/local/outbox.json') sendJson(response, 200, desk.outbox.list())
  else if (!isLoopback(host)) return false
  else if (request.method !== 'POST') sendPage(response, 200, helpers)
  else {
    // A form on a foreign page can post to this address, but never with this type.
    if (!request.headers['content-type']?.startsWith('application/json')) throw new Fault(415, 'JSON only')
    const work = { '/local/change': change, '/local/fail': fail }[pathname]
    if (!work) return false
    sendJson(response, 200, work(await jsonBody(request), desk))
  }
  return true
}
