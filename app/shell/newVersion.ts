import { omit } from 'es-toolkit/object/omit'
import { ask } from '#/core/feedback/ask'
import { Nav } from '#/core/nav/Nav'
import { places } from '#/core/router/places'
import { router } from '#/core/router/router'
import { mounted } from '#/core/screen/mounted'
import { state } from '#/core/state/AppState'
import { oneAtATime } from '#/core/tool/oneAtATime'
import { i } from '#/data/I18n'
import { host } from '#/platform/host'
import { unsaved } from '#/platform/unsaved'

/** The forms on the stack, the lowest first. */
const forms = () =>
  router.routes().flatMap(({ key, name, params }) => {
    const model = mounted.get(name)
    if (!model?.exit || places.get(model) !== key) return []
    // Whoever has opened it waits no longer.
    return { scene: name, params: omit({ _done: undefined, ...params }, ['_done']), model }
  })

const once = oneAtATime()

/** A page that was open while the app got a new version may find no more of the old one: then the new one begins. */
export const onScreenMissing = () =>
  once(async () => {
    if (!(await host.isReplaced())) return
    const open = forms()
    const question = `Kivo已更新，需要重新加载。${open.length ? '您填写的内容会保留。' : ''}`
    if (!(await ask(i(question), { title: i('发现新版本'), yes: i('重新加载') }))) return
    unsaved.keep(state.user._id, open)
    host.restart()
  })

/** Leads back to the form in which the new version has interrupted the person. */
export const reopen = () => {
  const form = unsaved.entry(state.user._id)
  if (form) void Nav.goLoosely(form.scene, form.params)
}
