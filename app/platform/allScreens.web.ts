import { lazy } from '#/data/lazy'
import type { loadAllScreens as phone } from './allScreens'

declare global {
  /** Set by the page of a built app: adds a script with the code of all screens, and resolves when it has run or failed. */
  var addAllScreens: (() => Promise<void>) | undefined
}

export const loadAllScreens: typeof phone = lazy(async () => globalThis.addAllScreens?.())
