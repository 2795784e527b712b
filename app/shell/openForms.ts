import { omit } from 'es-toolkit/object/omit'
import { Nav } from '#/core/nav/Nav'
import { places } from '#/core/router/places'
import { router } from '#/core/router/router'
import { mounted } from '#/core/screen/mounted'
import { state } from '#/core/state/AppState'
import { host } from '#/platform/host'
import { type Activity, phone } from '#/platform/phone'
import { unsaved } from '#/platform/unsaved'
import { pickerScenes } from '#/scenes/pickers/scenes'

/** The forms on the stack, the lowest first. */
export const openForms = () =>
  router.routes().flatMap(({ key, name, params }) => {
    const model = mounted.get(name)
    if (!(model?.exit || model?.isForm) || places.get(model) !== key) return []
    // A page on the way to a form shows what the server has.
    const isFilledIn = model.isForm || model.exit?.isChanged !== undefined
    // Whoever has opened it waits no longer.
    return { scene: name, params: omit({ _done: undefined, ...params }, ['_done']), model: isFilledIn ? model : {} }
  })

/** A choice means nothing without the screen that has asked for it. */
const isPicker = (name = '') => name in pickerScenes

/** Those on the stack, where something would be lost with them. */
const begun = () => {
  const forms = openForms()
  const isBegun = forms.some(({ model }) => model.isForm || model.exit?.isChanged)
  return isBegun && !isPicker(forms[0]?.scene) ? forms : []
}

let unfollow = () => {}
let wasAway = false
let isEnding = false

/** While the person is elsewhere, a phone may end the app. */
export const heedActivity = (activity: Activity) => {
  wasAway ||= activity !== 'active'
  if (!unsaved.isEndedAway || activity === 'inactive' || isEnding) return
  unfollow()
  if (activity === 'active') return unsaved.forget()
  const keep = () => unsaved.keep(state.user._id, begun())
  keep()
  // What closes by itself, because it has been saved, need not come back.
  unfollow = router.onChange(keep)
}

/**
 * How large letters are is settled as the app starts: after a visit to the phone's settings they would outgrow their
 * places. What a start itself learns of it late is no reason for another one.
 */
export const heedTypeSize = () =>
  phone.onTypeSize(async () => {
    if (!wasAway) return
    isEnding = true
    const forms = begun()
    if (forms.length) await unsaved.keep(state.user._id, forms)
    host.restart()
  })

/** Leads back to the form in which a new version, or the end of the app, has interrupted the person. */
export const reopen = () => {
  const form = unsaved.entry(state.user._id)
  if (form) void Nav.goLoosely(form.scene, form.params)
}
