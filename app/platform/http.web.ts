import { earlyRequests } from './earlyRequests.web'
import type { http as phone } from './http'
import { sendRequest } from './sendRequest'

/** Browsers hide `cookie` and `set-cookie` from scripts; the local service accepts both under other names. */
const outside = { cookie: 'x-kivo-cookie', 'set-cookie': 'x-kivo-set-cookie' }

export const http: typeof phone = async (address, request = {}) => {
  const headers = new Headers(request.headers)
  const cookie = headers.get('cookie')
  headers.delete('cookie')
  if (cookie) headers.set(outside.cookie, cookie)
  // The browser adds the boundary itself.
  if (request.body instanceof FormData) headers.delete('content-type')

  const reply = await sendRequest(address, { ...request, headers }, earlyRequests.fetch)
  return { ...reply, header: name => reply.header(name === 'set-cookie' ? outside['set-cookie'] : name) }
}
