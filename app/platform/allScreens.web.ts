import { lazy } from '#/data/lazy'
import type { loadAllScreens as phone } from './allScreens'

declare global {
  /** Set by the page of a built app: adds a single script with the code of all screens. */
  var addAllScreens: (() => void) | undefined
}

export const loadAllScreens: typeof phone = lazy(() => globalThis.addAllScreens?.())
