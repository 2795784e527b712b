import { i } from '#/core/ServiceHub'
import { isOlder } from '#/core/store/versions'

/** Says that there is a newer version than the installed one. */
export const newVersion = (installed: string, newest: string) =>
  isOlder(installed, newest) ? `${i('发现新版本')} ${newest}` : undefined
