import { diagnostic } from '#/core/net/diagnostic'
import { tell } from '#/core/net/tell'
import { state } from '#/core/state/AppState'

export interface RenderFailure {
  error?: { message?: string; stack?: string; componentStack?: string }
  errorInfo?: object
}

/** Tells the server that something could not be drawn. */
export const addSystemLog = async ({ error = {}, errorInfo = {} }: RenderFailure = {}) => {
  const { componentStack, message, stack } = error
  const details = { error: { error: { componentStack, message, stack }, errorInfo } }
  await tell('/api/systemLog/add', await diagnostic('error', details, state.user))
}
