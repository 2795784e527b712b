import { i } from '#/core/ServiceHub'

/** Says that there is a newer version than the installed one. */
export const newVersion = (installed: string, newest: string) => {
  const isOlder = newest.localeCompare(installed, 'en', { numeric: true }) > 0
  return isOlder ? `${i('发现新版本')} ${newest}` : undefined
}
