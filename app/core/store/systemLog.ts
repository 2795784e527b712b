import { diagnostic } from '#/core/net/diagnostic'
import { postAndForget } from '#/core/net/postAndForget'
import { state } from '#/core/state/AppState'
import type { UserRecord } from '#/core/state/UserRecord'

export interface RenderFailure {
  error?: { message?: string; stack?: string; componentStack?: string }
  errorInfo?: object
}

/** Deduplicates reports: a repeated error is sent once per start. */
const told = new Set<string>()

const send = async ({ error = {}, errorInfo = {} }: RenderFailure, user: UserRecord) => {
  const { componentStack, message, stack } = error
  // Only the top of the stack: the rest differs with each retry.
  const fault = [message, ...(stack ?? '').split('\n').slice(0, 2)].join()
  if (told.has(fault)) return
  told.add(fault)
  const details = { error: { error: { componentStack, message, stack }, errorInfo } }
  await postAndForget('/api/systemLog/add', await diagnostic('error', details, user))
}

/** Reports a render error to the server. */
export const addSystemLog = (failure: RenderFailure = {}) => send(failure, state.user)

/** Removes quotations: parser errors quote their input, which may be private. */
const withoutQuotes = (text = '') => text.replace(/"[\s\S]*"/g, '"…"')

/** Reports an error outside of rendering to the server. */
export const reportFault = ({ message, stack }: Error) => {
  const error = { message: withoutQuotes(message), stack: withoutQuotes(stack) }
  void send({ error }, {})
}
