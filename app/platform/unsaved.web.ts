import { pickBy } from 'es-toolkit/object/pickBy'
import { isEqual } from 'es-toolkit/predicate/isEqual'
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
  params: object
  isWhole: boolean
  values: object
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

const KEY = 'unsaved'
const read = (): Kept[] => JSON.parse(sessionStorage.getItem(KEY) ?? '[]')
const write = (kept: readonly Kept[]) => sessionStorage.setItem(KEY, JSON.stringify(kept))

/** Forms of this window, for the same person to find as they were once the page has been loaded anew. */
export const unsaved = {
  keep(user: string | undefined, forms: readonly Form[]) {
    write(
      forms.map(({ scene, params = {}, model }) => {
        const plain = pickBy(params, isPlain)
        return { user, scene, params: plain, isWhole: isEqual(plain, params), values: valuesOf(model) }
      }),
    )
  },

  /** The form that lay below the others, if it can be opened by itself. */
  first(user: string | undefined) {
    const [form] = read()
    return form?.isWhole && form.user === user ? form : undefined
  },

  giveBack(user: string | undefined, { scene, params = {}, model }: Form) {
    const kept = read()
    const isMeant = (form: Kept) =>
      form.user === user && form.scene === scene && isEqual(form.params, pickBy(params, isPlain))
    const found = kept.find(isMeant)
    if (!found) return
    write(kept.filter(form => form !== found))
    const fill = () => void Object.assign(model, found.values)
    fill()
    // What the form loads first does not take its place, until the person goes on with it.
    const leave = reaction(() => JSON.stringify(valuesOf(model)), fill)
    for (const touch of ['pointerdown', 'keydown']) addEventListener(touch, leave, { capture: true, once: true })
  },
}
