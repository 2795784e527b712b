import { omit } from 'es-toolkit/object/omit'
import { places } from '#/core/router/places'
import { router } from '#/core/router/router'
import { mounted } from '#/core/screen/mounted'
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
export const begunForms = () => {
  const forms = openForms()
  const isBegun = forms.some(({ model }) => model.isForm || model.exit?.isChanged)
  return isBegun && !isPicker(forms[0]?.scene) ? forms : []
}
