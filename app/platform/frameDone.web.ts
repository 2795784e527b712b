import type { frameDone as phone } from './frameDone'

/** Browsers draw a frame right after these callbacks, before the next task; in a hidden window they draw none. */
export const frameDone: typeof phone = async () => {
  if (!document.hidden) await new Promise(requestAnimationFrame)
}
