import { pickBy } from 'es-toolkit/object/pickBy'
import { isPlainObject } from 'es-toolkit/predicate/isPlainObject'
import { isObservableProp, reaction, toJS } from 'mobx'

export interface Form {
  scene: string
  params?: object
  model: object
}

/** What a text can hold of a form: of its params, and of what its model shows. */
interface Kept {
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

const valuesOf = (model: object) => {
  const values: Record<string, unknown> = {}
  for (let level = model; level !== Object.prototype; level = Object.getPrototypeOf(level))
    for (const name of Object.getOwnPropertyNames(level))
      if (isObservableProp(model, name)) {
        const value = toJS(Reflect.get(model, name))
        if (isPlain(value)) values[name] = value
      }
  return values
}

const textOf = (params: object) => JSON.stringify(pickBy(params, isPlain))

const KEY = 'unsaved'
const read = (): Kept[] => JSON.parse(sessionStorage.getItem(KEY) ?? '[]')
const write = (kept: readonly Kept[]) => sessionStorage.setItem(KEY, JSON.stringify(kept))

/** Forms of this window, for the same person to find as they were once the page has been loaded anew. */
export const unsaved = {
  keep(user: string | undefined, forms: readonly Form[]) {
    const kept = forms.map(({ scene, params = {}, model }, at) => ({
      ...{ user, scene, params: textOf(params), values: valuesOf(model) },
      isEntry: at === 0 && isPlain(params),
    }))
    write(kept)
  },

  /** The form from which the person came to the others. */
  entry(user: string | undefined) {
    const found = read().find(form => form.isEntry && form.user === user)
    return found && { scene: found.scene, params: JSON.parse(found.params) as object }
  },

  giveBack(user: string | undefined, { scene, params = {}, model }: Form) {
    const kept = read()
    const text = textOf(params)
    const found = kept.find(form => form.user === user && form.scene === scene && form.params === text)
    if (!found) return
    write(kept.filter(form => form !== found))
    const fill = () => void Object.assign(model, found.values)
    fill()
    // What the form loads first does not take its place, until the person goes on with it.
    const leave = reaction(() => JSON.stringify(valuesOf(model)), fill)
    for (const touch of ['pointerdown', 'keydown']) addEventListener(touch, leave, { capture: true, once: true })
  },
}
