import { net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import type { WebViewParams } from './WebViewParams'

/** Timestamp in the pages' format, with a 12-hour clock. */
const stamp = (time: Date) =>
  [
    time.getFullYear(),
    time.getMonth() + 1,
    time.getDate(),
    time.getHours() % 12 || 12,
    time.getMinutes(),
    time.getSeconds(),
  ]
    .map(part => String(part).padStart(2, '0'))
    .join('')

/** URL of the page with the user's data. Values are not encoded: the pages read them as they are. */
export const getUri = ({ url, webViewParam }: WebViewParams) => {
  const given = Object.entries(webViewParam ?? {})
  if (!given.length) return url
  const { _id } = appModel.user
  const fields = [
    ...given.map(([key, value]) => [key, key === 'userId' && value === 'current' && _id ? _id : value]),
    ['signIn', Boolean(net.cookie)],
    ['time', stamp(new Date())],
  ]
  return url + (url.includes('?') ? '&' : '?') + fields.map(([key, value]) => `${key}=${value}`).join('&')
}
