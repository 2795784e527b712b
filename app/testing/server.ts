import qs from 'qs'
import { NoReply, type Reply } from '#/platform/exchange'

/** The `data` of a path's reply, or what makes it of what was sent; an Error is a failure with its `code`, if any. */
type Answer = unknown | ((sent: qs.ParsedQs) => unknown)

/** The server of the unit tests, which all of them find in place of a real one. A path without an answer replies `{}`. */
export const server = {
  answers: {} as { [path: string]: Answer },
  /** What was asked, as "GET /api/hope/list", but for the app's reports of its own troubles. */
  asked: [] as string[],
}

const envelope = (answer: unknown) => {
  if (!(answer instanceof Error)) return { data: answer ?? {} }
  const { message, code } = answer as Error & { code?: number }
  if (code === undefined) throw new NoReply(answer)
  return { error: { code, message } }
}

/** Takes the place of `#/platform/http`. */
export const http = async (address: string, { method = 'GET', body }: RequestInit = {}): Promise<Reply> => {
  const [path = '', query = ''] = address.replace(/^.*?(?=\/api\/)/, '').split('?')
  if (path !== '/api/systemLog/add') server.asked.push(`${method} ${path}`)
  const answer = server.answers[path]
  const sent = typeof body === 'string' ? JSON.parse(body) : qs.parse(query)
  const text = JSON.stringify(envelope(typeof answer === 'function' ? await answer(sent) : answer))
  return { ok: true, status: 200, header: () => 'application/json', text: async () => text }
}
