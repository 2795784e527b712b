/** Resolves when the present frame is visible. Another thread draws it: it is done when the next one begins. */
export const frameDone = async () => {
  await new Promise(requestAnimationFrame)
  await new Promise(requestAnimationFrame)
}
