import { omit } from 'es-toolkit/object/omit'
import { places } from '#/core/router/places'
import { type Route, router } from '#/core/router/router'
import { groupKeys } from '#/core/router/tabs'
import { mountedScreens } from '#/core/screen/mountedScreens'
import { type OpenForm, restorableForms } from '#/core/screen/restorableForms'
import { restorableSheet } from '#/core/screen/restorableSheet'
import { pickerScenes } from '#/scenes/pickers/scenes'

/** Params of a screen without its callback, which is gone after a restart. */
const paramsOf = ({ params }: Route) => omit({ _done: undefined, ...params }, ['_done'])

/** Forms on the stack with the screens below that they return to, the lowest first. */
export const openForms = (): OpenForm[] =>
  router.routes().flatMap((route, _, routes) => {
    const { key, name } = route
    const model = mountedScreens.get(name)
    if (!model || places.get(model) !== key) return []
    const isAnswered = routes.some(({ params }) => Object.values(params ?? {}).includes(model))
    if (!model.exit && !model.isForm && !model.isBegun && !isAnswered) return []
    // Pages without input show the server's data.
    const isFilledIn = model.isForm || model.exit?.isChanged !== undefined
    return {
      scene: name,
      params: paramsOf(route),
      model: isFilledIn ? model : {},
      isBegun: isFilledIn ? restorableForms.isBegun(model) : model.isBegun === true,
    }
  })

/** A picker is useless without the screen that has opened it. */
const isPicker = (name = '') => name in pickerScenes

/** The screen behind a sheet; tabs reopen by themselves. */
const shownScreen = () =>
  router
    .routes()
    .slice(-1)
    .filter(({ name }) => !groupKeys.some(group => group === name))
    .map(route => ({ scene: route.name, params: paramsOf(route), model: {} }))

/** Forms with input, and the screens that lead to them. */
export const begunForms = () => {
  const open = openForms()
  const { form: text } = restorableSheet
  if (text?.isBegun) return [...(open.length ? open : shownScreen()), text]
  // Includes the forms below, one of which receives the result.
  const begun = open.slice(0, open.findLastIndex(({ isBegun }) => isBegun) + 1)
  return isPicker(begun[0]?.scene) ? [] : begun
}
