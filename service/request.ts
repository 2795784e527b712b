import type { IncomingMessage, ServerResponse } from 'node:http'
import { parse } from 'qs'
import { Fault } from './fault.ts'
import { type Fields, fields, mostEntries } from './outside.ts'

const biggestBody = 2_000_000
const deepestBody = 30

export const query = (search: string): Fields =>
  fields(parse(search, { ignoreQueryPrefix: true, depth: 8, arrayLimit: mostEntries, parameterLimit: 2 * mostEntries }))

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

const isDeeper = (value: unknown, levels: number): boolean =>
  typeof value === 'object' &&
  value !== null &&
  (levels === 0 || Object.values(value).some(inner => isDeeper(inner, levels - 1)))

export const jsonBody = async (request: IncomingMessage): Promise<Fields> => {
  const text = (await body(request, biggestBody)).toString('utf8')
  let read: unknown
  try {
    read = text ? JSON.parse(text) : {}
  } catch {
    throw new Fault(400, 'the body is not JSON')
  }
  if (isDeeper(read, deepestBody)) throw new Fault(400, 'the body is too deep')
  return fields(read)
}

export const sendJson = (response: ServerResponse, status: number, body: object) => {
  const text = JSON.stringify(body)
  response
    .writeHead(status, { 'content-type': 'application/json; charset=utf-8', 'cache-control': 'no-store' })
    .end(text)
}

export const sendPage = (response: ServerResponse, status: number, html: string) =>
  response.writeHead(status, { 'content-type': 'text/html; charset=utf-8', 'cache-control': 'no-cache' }).end(html)
