import { CustomError } from '#/core/error/CustomError'
import type { Reply } from '#/platform/exchange'
import type { ApiEnvelope, ApiFailure } from '#contract'

const refusal = (status: number, { code, message, errors }: ApiFailure) => {
  const [first] = errors ?? []
  if (status < 300) return new CustomError(code, errors ?? message)
  return new CustomError(code, message === 'VALIDATION FAILED' && first ? first.message : message)
}

/** What a reply holds: the `data` of its envelope, or the error that it tells of. */
export const dataOf = async <Data>(reply: Reply): Promise<Data> => {
  const text = await reply.text()
  if (!reply.header('content-type')?.includes('application/json')) throw new CustomError(reply.status, text)
  const { data, error }: ApiEnvelope<Data> = JSON.parse(text) ?? {}
  if (error) throw refusal(reply.status, error)
  if (!reply.ok) throw new CustomError(reply.status)
  return data as Data
}

/** The session's cookie among those that a reply sets, with the attributes that follow it. */
export const sidOf = (reply: Reply) =>
  reply
    .header('set-cookie')
    ?.split(/\s*\/,\s*/)
    .find(piece => piece.startsWith('light.sid'))
