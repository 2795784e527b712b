/** A reply whose body is still to be read. */
export interface Reply {
  ok: boolean
  status: number
  header(name: string): string | null
  text(): Promise<string>
}

/** Offline or timed out: no reply came, or not all of it. Any other TypeError is a bug in the app. */
export class NetworkError extends TypeError {
  constructor(cause: unknown) {
    super('Network request failed', { cause })
  }
}
export const throwNetworkError = (cause: unknown): never => {
  throw new NetworkError(cause)
}

const MINUTE_MS = 60_000

type Send = (address: string, request: RequestInit) => Promise<Response>

export const sendRequest = async (address: string, request: RequestInit, send: Send = fetch): Promise<Reply> => {
  // Without a timeout Android waits for ever on a connection that has died. A file may take its time on a slow line.
  const signal = request.signal ?? AbortSignal.timeout(request.body instanceof FormData ? 10 * MINUTE_MS : MINUTE_MS)
  const reply = await send(address, { ...request, credentials: 'omit', signal }).catch(throwNetworkError)
  return {
    ok: reply.ok,
    status: reply.status,
    header: name => reply.headers.get(name),
    text: () => reply.text().catch(throwNetworkError),
  }
}
