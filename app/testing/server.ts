import qs from 'qs'
import { type Reply as HttpReply, NetworkError } from '#/platform/sendRequest'
import type { Api, Method, PathOf } from '#contract'

type Path = PathOf<Method>
type Told<P extends Path> = { [Call in keyof Api]: Call extends `${string} ${P}` ? Api[Call]['out'] : never }[keyof Api]
/** As much of a reply as a test needs, with any text or number for a code. */
type Part<T> = T extends readonly (infer Entry)[]
  ? readonly Part<Entry>[]
  : T extends object
    ? { readonly [Field in keyof T]?: Part<T[Field]> }
    : T extends string
      ? string
      : T extends number
        ? number
        : T
/** The `data` of a path's reply, or what makes it of what was sent; an Error is a failure with its `code`, if any. */
type Reply<T> = Part<T> | Error | null | undefined
type Answer<T> = Reply<T> | ((sent: never) => Reply<T> | Promise<Reply<T>>)

/** The server of the unit tests, which all of them find in place of a real one. A path without an answer replies `{}`. */
export const server = {
  answers: {} as { [P in Path]?: Answer<Told<P>> },
  /** The same for a path that a test puts together. */
  answer(path: string, answer: unknown) {
    Object.assign(this.answers, { [path]: answer })
  },
  /** What was asked, as "GET /api/hope/list", but for the app's reports of its own troubles. */
  asked: [] as string[],
  /** The same, each with what was sent; the numbers of a GET are texts. */
  sent: [] as (readonly [call: string, sent: unknown])[],
}

const envelope = (answer: unknown) => {
  if (!(answer instanceof Error)) return { data: answer ?? {} }
  const { message, code } = answer as Error & { code?: number }
  if (code === undefined) throw new NetworkError(answer)
  return { error: { code, message } }
}

/** Takes the place of `#/platform/http`. */
export const http = async (address: string, { method = 'GET', body }: RequestInit = {}): Promise<HttpReply> => {
  const [path = '', query = ''] = address.replace(/^.*?(?=\/api\/)/, '').split('?')
  const { [path]: answer } = server.answers as { [path: string]: unknown }
  const sent = typeof body === 'string' ? JSON.parse(body) : qs.parse(query)
  if (path !== '/api/systemLog/add') {
    server.asked.push(`${method} ${path}`)
    server.sent.push([`${method} ${path}`, sent])
  }
  const text = JSON.stringify(envelope(typeof answer === 'function' ? await answer(sent) : answer))
  return { ok: true, status: 200, header: () => 'application/json', text: async () => text }
}
