import { type Form, givenBack, type Kept, kept } from './keptForms'

const KEY = 'unsaved'

/** Forms of this window, for the same person to find as they were once the page has been loaded anew. */
export const unsaved = {
  ...givenBack({
    read: (): Kept[] => JSON.parse(sessionStorage.getItem(KEY) ?? '[]'),
    write: forms => sessionStorage.setItem(KEY, JSON.stringify(forms)),
    onTouch(heard) {
      for (const touch of ['pointerdown', 'keydown']) addEventListener(touch, heard, { capture: true, once: true })
    },
  }),
  keep: (user: string | undefined, forms: readonly Form[]): unknown =>
    sessionStorage.setItem(KEY, JSON.stringify(kept(user, forms))),

  /** Whether the system may end the app while the person is elsewhere. */
  isEndedAway: false,
  /** Finds what was kept before the app was ended. */
  find: async () => {},
  /** The app was not ended. */
  forget() {},
  /** The person has touched the screen. */
  touched: undefined as (() => void) | undefined,
}
