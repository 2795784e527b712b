import type { UnsavedForm } from './unsaved'

const KEY = 'unsaved'

/** Holds forms of this window for the time until the page has been loaded anew. */
export const unsaved = {
  read: (): readonly UnsavedForm[] => JSON.parse(sessionStorage.getItem(KEY) ?? '[]'),
  write: (forms: readonly UnsavedForm[]) => sessionStorage.setItem(KEY, JSON.stringify(forms)),
  /** Holds these for the next start. */
  keep: (forms: readonly UnsavedForm[]): unknown => unsaved.write(forms),
  /** Hears of the person's next touch, once. */
  onTouch(heard: () => void) {
    for (const touch of ['pointerdown', 'keydown']) addEventListener(touch, heard, { capture: true, once: true })
  },

  /** Whether the system may end the app while the person is elsewhere. */
  isEndedAway: false,
  /** Finds what was kept before the app was ended. */
  find: async () => {},
  /** The app was not ended. */
  forget() {},
  /** The person has touched the screen. */
  touched: undefined as (() => void) | undefined,
}
