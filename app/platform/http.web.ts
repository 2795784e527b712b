/** A browser lets no script set `cookie` or read `set-cookie`; the local service knows both under other names. */
const outside = { cookie: 'x-kivo-cookie', 'set-cookie': 'x-kivo-set-cookie' }

export const http = async (address: string, request: RequestInit = {}) => {
  const headers = new Headers(request.headers)
  const cookie = headers.get('cookie')
  headers.delete('cookie')
  if (cookie) headers.set(outside.cookie, cookie)

  const reply = await fetch(address, { ...request, headers, credentials: 'omit' })
  const read = reply.headers.get.bind(reply.headers)
  reply.headers.get = name => read(name === 'set-cookie' ? outside['set-cookie'] : name)
  return reply
}
