import type { frameDone as phone } from './frameDone'

/** Browsers draw a frame right after these callbacks, before the next task. */
export const frameDone: typeof phone = async () => void (await new Promise(requestAnimationFrame))
