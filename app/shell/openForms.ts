import { omit } from 'es-toolkit/object/omit'
import { places } from '#/core/router/places'
import { router } from '#/core/router/router'
import { groupKeys } from '#/core/router/tabs'
import { keptForms } from '#/core/screen/keptForms'
import { mounted } from '#/core/screen/mounted'
import { sheetText } from '#/core/screen/sheetText'
import { pickerScenes } from '#/scenes/pickers/scenes'

/** The forms on the stack and the screens to which they answer, the lowest first. */
export const openForms = () =>
  router.routes().flatMap(({ key, name, params }, _, routes) => {
    const model = mounted.get(name)
    if (!model || places.get(model) !== key) return []
    const isAnswered = routes.some(route => Object.values(route.params ?? {}).includes(model))
    if (!model.exit && !model.isForm && !model.isKept && !isAnswered) return []
    // A page on the way to a form shows what the server has.
    const isFilledIn = model.isForm || model.exit?.isChanged !== undefined
    // Whoever has opened it waits no longer.
    return {
      scene: name,
      params: omit({ _done: undefined, ...params }, ['_done']),
      model: isFilledIn ? model : { isKept: model.isKept },
    }
  })

/** A choice means nothing without the screen that has asked for it. */
const isPicker = (name = '') => name in pickerScenes

/** The shown screen, on which somebody writes on a sheet. */
const below = () =>
  router.routes().flatMap(({ name, params = {} }, at, { length }) => {
    const isShown = at === length - 1 && !groupKeys.some(group => group === name)
    return isShown ? { scene: name, params: omit({ _done: undefined, ...params }, ['_done']), model: {} } : []
  })

/** Those where something would be lost with them, and the way to them. */
export const begunForms = () => {
  const isBegun = ({ model }: ReturnType<typeof openForms>[number]) =>
    model.isKept || model.exit?.isChanged || keptForms.isReturned(model) || (model.isForm && keptForms.isWritten(model))
  const open = openForms()
  const text = sheetText.begun?.()
  if (text) return [...(open.length ? open : below()), text]
  // Those below lead to it, and one of them takes what was written there.
  const begun = open.slice(0, open.findLastIndex(isBegun) + 1)
  return isPicker(begun[0]?.scene) ? [] : begun
}
