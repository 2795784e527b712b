import type { unsaved as browser } from './unsaved.web'

/** A phone gets a new version with all of its screens: none is missing below a form that somebody fills in. */
export const unsaved: typeof browser = {
  keep() {},
  entry: () => undefined,
  giveBack() {},
}
