import { request as ask, type IncomingMessage, type ServerResponse } from 'node:http'
import { connect } from 'node:net'
import type { Duplex } from 'node:stream'

/** Proxies a request to the bundler's development server. */
export const passOn = (request: IncomingMessage, response: ServerResponse, server: string) => {
  const { method, headers } = request
  const onward = ask(new URL(request.url ?? '/', server), {
    method,
    headers: { ...headers, host: new URL(server).host },
  })
  onward.on('response', answer => {
    response.writeHead(answer.statusCode ?? 502, answer.headers)
    answer.pipe(response)
  })
  onward.on('error', error => {
    // Retry: it starts later than the service.
    const isStarting = 'code' in error && error.code === 'ECONNREFUSED'
    if (isStarting && method === 'GET' && !response.destroyed) {
      return void setTimeout(() => passOn(request, response, server), 300)
    }
    if (!response.headersSent) response.writeHead(502, { 'content-type': 'text/plain', 'retry-after': '2' })
    response.end('The development server does not answer yet.')
  })
  request.pipe(onward)
}

/** Proxies a WebSocket. */
export const passOnSocket = (request: IncomingMessage, socket: Duplex, head: Buffer, server: string) => {
  const { hostname, port, host } = new URL(server)
  const onward = connect(Number(port), hostname, () => {
    const headers = Object.entries({ ...request.headers, host, origin: server }).map(
      ([name, value]) => `${name}: ${value}`,
    )
    onward.write([`${request.method} ${request.url} HTTP/1.1`, ...headers, '', ''].join('\r\n'))
    onward.write(head)
    socket.pipe(onward).pipe(socket)
  })
  const end = () => {
    onward.destroy()
    socket.destroy()
  }
  onward.on('error', end)
  socket.on('error', end)
}
