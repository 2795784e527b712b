import type { ServerResponse } from 'node:http'
import type { Desk } from './handler.ts'
import { sendJson, sendPage } from './request.ts'
import type { Settings } from './settings.ts'

const isLoopback = (host: string) => /^(127\.|localhost$|::1$)/.test(host)

const escaped = (text: string) => text.replace(/[&<>"]/g, sign => `&#${sign.charCodeAt(0)};`)

const outboxPage = (desk: Desk) => `<!doctype html><html lang="zh"><meta charset="utf-8">
<meta name="viewport" content="width=device-width"><meta http-equiv="refresh" content="5"><title>Kivo: outbox</title>
<style>body{font:16px/1.6 system-ui,sans-serif;max-width:44em;margin:2em auto;padding:0 1em}
li{margin:1em 0}small{color:#666;display:block}</style>
<h1>Outbox</h1><p>What would have gone out to people, the newest first.</p><ul>${desk.outbox
  .list()
  .map(
    ({ at, by, to, title, text }) =>
      `<li><small>${at} ${by} → ${escaped(to ?? '')}</small>${escaped(title ?? '')} ${escaped(text ?? '')}`,
  )
  .join('')}</ul>`

/** Helpers for whoever runs the service on this machine; nobody else reaches them. */
export const localPage = (response: ServerResponse, url: URL, desk: Desk, { host }: Settings) => {
  if (!isLoopback(host)) return false
  if (url.pathname === '/local/outbox') sendPage(response, 200, outboxPage(desk))
  else if (url.pathname === '/local/outbox.json') sendJson(response, 200, desk.outbox.list())
  else return false
  return true
}
