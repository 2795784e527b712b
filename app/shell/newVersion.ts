import { ask } from '#/core/feedback/ask'
import { oneAtATime } from '#/core/press/oneAtATime'
import { i } from '#/data/I18n'
import { host } from '#/platform/host'
import { openForms } from './openForms'
import { restartWith } from './restart'

const once = oneAtATime()

/** A page that was open while the app got a new version may find no more of the old one: then the new one begins. */
export const onScreenMissing = () =>
  once(async () => {
    if (!(await host.isReplaced())) return
    const open = openForms()
    const question = `Kivo已更新，需要重新加载。${open.length ? '您填写的内容会保留。' : ''}`
    if (!(await ask(i(question), { title: i('发现新版本'), yes: i('重新加载') }))) return
    await restartWith(open)
  })
