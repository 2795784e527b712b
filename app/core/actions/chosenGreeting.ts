import { withTimeout } from 'es-toolkit/promise/withTimeout'
import { appModel } from '#/core/store/AppModel'
import { fetchOwnSetting } from './fetchOwnSetting'

const TIMEOUT_MS = 3000

/**
 * The id of the greeting that goes out by itself, if there is one. Another phone may have chosen it, or switched it off;
 * on a bad line it goes by what this one knows.
 */
export const chosenGreeting = async (field: 'greetB' | 'greetC') => {
  const choice = await withTimeout(() => fetchOwnSetting(field, false), TIMEOUT_MS).catch(() => appModel.user[field])
  return choice?.isOpen ? choice.key : undefined
}
