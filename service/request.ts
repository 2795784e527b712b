import type { IncomingMessage, ServerResponse } from 'node:http'
import { parse } from 'qs'
import { Fault } from './fault.ts'
import { type Fields, isFields } from './outside.ts'

const biggestBody = 2_000_000

export const query = (search: string): Fields =>
  fieldsOf(parse(search, { ignoreQueryPrefix: true, depth: 8, arrayLimit: 500, parameterLimit: 2000 }))

const fieldsOf = (value: unknown) => (isFields(value) ? value : {})

export const body = async (request: IncomingMessage, most: number) => {
  const parts: Buffer[] = []
  let size = 0
  // Destroying the request would cut the line before the refusal gets through.
  for await (const part of request.iterator({ destroyOnReturn: false })) {
    size += part.length
    if (size > most) throw new Fault(413, '内容过大')
    parts.push(part)
  }
  return Buffer.concat(parts)
}

export const jsonBody = async (request: IncomingMessage): Promise<Fields> => {
  const text = (await body(request, biggestBody)).toString('utf8')
  try {
    return text ? fieldsOf(JSON.parse(text)) : {}
  } catch {
    throw new Fault(400, 'the body is not JSON')
  }
}

export const sendJson = (response: ServerResponse, status: number, body: object) =>
  response
    .writeHead(status, { 'content-type': 'application/json; charset=utf-8', 'cache-control': 'no-store' })
    .end(JSON.stringify(body))

export const sendPage = (response: ServerResponse, status: number, html: string) =>
  response.writeHead(status, { 'content-type': 'text/html; charset=utf-8', 'cache-control': 'no-cache' }).end(html)
