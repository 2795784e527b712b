import qs from 'qs'
import type { Reply } from '#/platform/exchange'

/*
 * Stands in for the way to the server in unit tests:
 * jest.mock('#/platform/http', () => require('#/core/net/fakeHttp'))
 */

/** The `data` of a path's reply, or what makes it of what was sent; an Error is a failure with its `code`, if any. */
type Answer = unknown | ((sent: qs.ParsedQs) => unknown)

export const server = {
  answers: {} as { [path: string]: Answer },
  /** What was asked, as "GET /api/hope/list". */
  asked: [] as string[],
}

const envelope = (answer: unknown) => {
  if (!(answer instanceof Error)) return { data: answer ?? {} }
  const { message, code } = answer as Error & { code?: number }
  if (code === undefined) throw new TypeError('Network request failed')
  return { error: { code, message } }
}

export const http = async (address: string, { method = 'GET', body }: RequestInit = {}): Promise<Reply> => {
  const [path = '', query = ''] = address.replace(/^.*?(?=\/api\/)/, '').split('?')
  server.asked.push(`${method} ${path}`)
  const answer = server.answers[path]
  const sent = typeof body === 'string' ? JSON.parse(body) : qs.parse(query)
  const text = JSON.stringify(envelope(typeof answer === 'function' ? answer(sent) : answer))
  return { ok: true, status: 200, header: () => 'application/json', text: async () => text }
}
