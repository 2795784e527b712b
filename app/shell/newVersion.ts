import { ask, createActionLock } from '#/core/tool'
import { i } from '#/data/I18n'
import { host } from '#/platform/host'
import { openForms } from './openForms'
import { restartWith } from './restart'

const once = createActionLock()

const askToReload = () =>
  once(async () => {
    const open = openForms()
    const question = `Kivo已更新，需要重新加载。${open.length ? '您填写的内容会保留。' : ''}`
    if (!(await ask(i(question), { title: i('发现新版本'), yes: i('重新加载') }))) return
    await restartWith(open)
  })

/**
 * Offers to reload a page whose app version has been replaced: its files may be gone, or the server may refuse it.
 * Resolves with false if there is no new version.
 */
export const offerNewVersion = async () => {
  const isThere = await host.isReplaced()
  if (isThere) void askToReload()
  return isThere
}
