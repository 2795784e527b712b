import { pickBy } from 'es-toolkit/object/pickBy'
import { isPlainObject } from 'es-toolkit/predicate/isPlainObject'
import { isObservableProp, reaction, toJS, when } from 'mobx'

export interface Form {
  scene: string
  params?: object
  model: object
}

/** What a text can hold of a form: of its params, and of what its model shows. */
export interface Kept {
  user?: string
  scene: string
  params: string
  values: object
  /** It can be opened by itself; the others are opened from it. */
  isEntry: boolean
}

const isPlain = (value: unknown): boolean =>
  Array.isArray(value)
    ? value.every(isPlain)
    : value instanceof Object
      ? isPlainObject(value) && Object.values(value).every(isPlain)
      : true

/** A part of a model, such as its photos, that says itself what is to be kept of it. */
const isPart = (value: unknown): value is { toKeep: unknown } => value instanceof Object && 'toKeep' in value

/** A form that shows nothing before its record has come. */
const isAwaited = (model: object) =>
  'arrival' in model &&
  model.arrival instanceof Object &&
  'isAwaited' in model.arrival &&
  model.arrival.isAwaited === true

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

export const kept = (user: string | undefined, forms: readonly Form[]): Kept[] =>
  forms.map(({ scene, params = {}, model }, at) => ({
    ...{ user, scene, params: textOf(params) },
    values: isAwaited(model) ? (waiting.get(model) ?? {}) : valuesOf(model),
    isEntry: at === 0 && isPlain(params),
  }))

interface Shelf {
  read(): readonly Kept[]
  write(forms: readonly Kept[]): void
  /** Hears of the person's next touch, once. */
  onTouch(heard: () => void): void
}

/** Gives a person's forms back as they were. */
export const givenBack = ({ read, write, onTouch }: Shelf) => ({
  /** The form from which the person came to the others. */
  entry(user: string | undefined) {
    const found = read().find(form => form.isEntry && form.user === user)
    return found && { scene: found.scene, params: JSON.parse(found.params) as object }
  },

  giveBack(user: string | undefined, { scene, params = {}, model }: Form) {
    const forms = read()
    const text = textOf(params)
    const found = forms.find(form => form.user === user && form.scene === scene && form.params === text)
    if (!found) return
    write(forms.filter(form => form !== found))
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
        onTouch(reaction(() => JSON.stringify(valuesOf(model)), fill, { scheduler: queueMicrotask }))
      },
    )
  },
})
