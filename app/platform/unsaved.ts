import { givenBack, type Kept, kept } from './keptForms'
import { storage } from './storage'
import type { unsaved as browser } from './unsaved.web'

const KEY = 'unsaved'
/** Whoever comes back later has something else in mind. */
const LONGEST = 30 * 60_000

/** By then a form has loaded what it shows. */
const LOADED = 20_000

let found: readonly Kept[] = []
let leftAt = 0
const waiting = new Set<() => void>()

const quietly = (work: Promise<unknown>) => work.catch(() => {})

/**
 * Forms that were open when the person left the app. A phone that is short of memory ends it meanwhile, often while a
 * photo for such a form is taken.
 */
export const unsaved: typeof browser = {
  ...givenBack({
    read: () => (Math.abs(Date.now() - leftAt) < LONGEST ? found : []),
    write: forms => {
      found = forms
    },
    onTouch(heard) {
      waiting.add(heard)
      // Who hears the screen touches nothing that the app would be told of.
      setTimeout(heard, LOADED)
    },
  }),
  keep: (user, forms) =>
    quietly(
      forms.length
        ? storage.set(KEY, JSON.stringify({ at: Date.now(), forms: kept(user, forms) }))
        : storage.remove(KEY),
    ),

  isEndedAway: true,
  async find() {
    try {
      const { at = 0, forms = [] }: { at?: number; forms?: Kept[] } = JSON.parse((await storage.get(KEY)) ?? '{}')
      leftAt = at
      found = forms
    } catch {
      found = []
    }
    unsaved.forget()
  },
  forget: () => void quietly(storage.remove(KEY)),
  touched() {
    for (const heard of waiting) heard()
    waiting.clear()
  },
}
