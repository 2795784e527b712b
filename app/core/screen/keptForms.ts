import { pickBy } from 'es-toolkit/object/pickBy'
import { isPlainObject } from 'es-toolkit/predicate/isPlainObject'
import { isObservableProp, reaction, toJS, when } from 'mobx'
import { type UnsavedForm, unsaved } from '#/platform/unsaved'

export interface Form {
  scene: string
  params?: object
  model: object
}

const isPlain = (value: unknown): boolean =>
  Array.isArray(value)
    ? value.every(isPlain)
    : value instanceof Object
      ? isPlainObject(value) && Object.values(value).every(isPlain)
      : true

/** A part of a model, such as its photos, that says itself what is to be kept of it. */
const isPart = (value: unknown): value is { toKeep: unknown } => value instanceof Object && 'toKeep' in value

/** A form that shows nothing before its record has come: an `Arrival` among its fields says so. */
const isAwaited = (model: object) =>
  Object.values(model).some(part => part instanceof Object && 'isAwaited' in part && part.isAwaited === true)

const valuesOf = (model: object) => {
  const values: Record<string, unknown> = {}
  for (let level = model; level !== Object.prototype; level = Object.getPrototypeOf(level))
    for (const name of Object.getOwnPropertyNames(level)) {
      const isShown = isObservableProp(model, name)
      const held: unknown = isShown || level === model ? Reflect.get(model, name) : undefined
      const value = toJS(isPart(held) ? held.toKeep : held)
      if ((isShown || isPart(held)) && isPlain(value)) values[name] = value
    }
  return values
}

const fillIn = (model: object, values: object) => {
  for (const [name, value] of Object.entries(values)) {
    const held: unknown = Reflect.get(model, name)
    if (isPart(held)) held.toKeep = value
    else Reflect.set(model, name, value)
  }
}

const textOf = (params: object) => JSON.stringify(pickBy(params, isPlain))

/** What was given back to forms whose record has not come yet. */
const waiting = new WeakMap<object, object>()

const textsOf = (user: string | undefined, forms: readonly Form[]): UnsavedForm[] =>
  forms.map(({ scene, params = {}, model }, at) => ({
    ...{ user, scene, params: textOf(params) },
    values: isAwaited(model) ? (waiting.get(model) ?? {}) : valuesOf(model),
    isEntry: at === 0 && isPlain(params),
  }))

/** Keeps a person's open forms while the app is ended and started anew, and gives them back as they were. */
export const keptForms = {
  keep: (user: string | undefined, forms: readonly Form[]) => unsaved.keep(textsOf(user, forms)),

  /** The form from which the person came to the others. */
  entry(user: string | undefined) {
    const found = unsaved.read().find(form => form.isEntry && form.user === user)
    return found && { scene: found.scene, params: JSON.parse(found.params) as object }
  },

  giveBack(user: string | undefined, { scene, params = {}, model }: Form) {
    const forms = unsaved.read()
    const text = textOf(params)
    const found = forms.find(form => form.user === user && form.scene === scene && form.params === text)
    if (!found) return
    unsaved.write(forms.filter(form => form !== found))
    const fill = () => fillIn(model, found.values)
    fill()
    waiting.set(model, found.values)
    // A record comes undisturbed: the form tells by it what the person has changed.
    void when(
      () => !isAwaited(model),
      () => {
        fill()
        // What else the form loads does not take its place, until the person goes on with it. It is heard of first:
        // what differs from it would be lost by leaving.
        unsaved.onTouch(reaction(() => JSON.stringify(valuesOf(model)), fill, { scheduler: queueMicrotask }))
      },
    )
  },
}
