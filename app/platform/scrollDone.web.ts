import type { scrollDone as phone } from './scrollDone'

/** Browsers scroll before they draw. */
export const scrollDone: typeof phone = async () => {}
