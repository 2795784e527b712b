import { omit } from 'es-toolkit/object/omit'
import { places } from '#/core/router/places'
import { type Route, router } from '#/core/router/router'
import { groupKeys } from '#/core/router/tabs'
import { mountedScreens } from '#/core/screen/mountedScreens'
import { type OpenForm, restorableForms } from '#/core/screen/restorableForms'
import { restorableSheet } from '#/core/screen/restorableSheet'
import { pickerScenes } from '#/scenes/pickers/scenes'

/** The params of a screen; whoever has opened it waits no longer after a restart. */
const paramsOf = ({ params }: Route) => omit({ _done: undefined, ...params }, ['_done'])

/** The forms on the stack and the screens to which they answer, the lowest first. */
export const openForms = (): OpenForm[] =>
  router.routes().flatMap((route, _, routes) => {
    const { key, name } = route
    const model = mountedScreens.get(name)
    if (!model || places.get(model) !== key) return []
    const isAnswered = routes.some(({ params }) => Object.values(params ?? {}).includes(model))
    if (!model.exit && !model.isForm && !model.isBegun && !isAnswered) return []
    // A page on the way to a form shows what the server has.
    const isFilledIn = model.isForm || model.exit?.isChanged !== undefined
    return {
      scene: name,
      params: paramsOf(route),
      model: isFilledIn ? model : {},
      isBegun: isFilledIn ? restorableForms.isBegun(model) : model.isBegun === true,
    }
  })

/** A choice means nothing without the screen that has asked for it. */
const isPicker = (name = '') => name in pickerScenes

/** The shown screen, below a sheet; a tab opens by itself. */
const shownScreen = () =>
  router
    .routes()
    .slice(-1)
    .filter(({ name }) => !groupKeys.some(group => group === name))
    .map(route => ({ scene: route.name, params: paramsOf(route), model: {} }))

/** Those where something would be lost with them, and the way to them. */
export const begunForms = () => {
  const open = openForms()
  const { form: text } = restorableSheet
  if (text?.isBegun) return [...(open.length ? open : shownScreen()), text]
  // Those below lead to it, and one of them takes what was written there.
  const begun = open.slice(0, open.findLastIndex(({ isBegun }) => isBegun) + 1)
  return isPicker(begun[0]?.scene) ? [] : begun
}
