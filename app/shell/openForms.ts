import { omit } from 'es-toolkit/object/omit'
import { places } from '#/core/router/places'
import { router } from '#/core/router/router'
import { mounted } from '#/core/screen/mounted'
import { pickerScenes } from '#/scenes/pickers/scenes'

/** The forms on the stack and the screens to which they answer, the lowest first. */
export const openForms = () =>
  router.routes().flatMap(({ key, name, params }, _, routes) => {
    const model = mounted.get(name)
    if (!model || places.get(model) !== key) return []
    const isAnswered = routes.some(route => Object.values(route.params ?? {}).includes(model))
    if (!model.exit && !model.isForm && !isAnswered) return []
    // A page on the way to a form shows what the server has.
    const isFilledIn = model.isForm || model.exit?.isChanged !== undefined
    // Whoever has opened it waits no longer.
    return { scene: name, params: omit({ _done: undefined, ...params }, ['_done']), model: isFilledIn ? model : {} }
  })

/** A choice means nothing without the screen that has asked for it. */
const isPicker = (name = '') => name in pickerScenes

/** Those on the stack, where something would be lost with them. */
export const begunForms = () => {
  const isBegun = ({ model }: ReturnType<typeof openForms>[number]) => model.isForm || model.exit?.isChanged
  // The lowest one leads to the others.
  const forms = openForms().filter((form, at) => at === 0 || isBegun(form))
  return forms.some(isBegun) && !isPicker(forms[0]?.scene) ? forms : []
}
