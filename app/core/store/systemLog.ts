import { tell } from '#/core/tool/tell'
import { device } from '#/platform/device'
import type { AppModel } from './AppModel'

export interface RenderFailure {
  error?: { message?: string; stack?: string; componentStack?: string }
  errorInfo?: object
}

/** Tells the server that something could not be drawn. */
export const addSystemLog = async (app: AppModel, { error = {}, errorInfo = {} }: RenderFailure = {}) => {
  const { componentStack, message, stack } = error
  const deviceId = app.user.deviceId ?? (await device.uniqueId().catch(() => ''))
  const report = { user: app.user, deviceId, error: { error: { componentStack, message, stack }, errorInfo } }
  await tell('/api/systemLog/add', { data: { data: { ...report, type: 'error' }, type: 'rn' } })
}
