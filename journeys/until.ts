/** Waits for what only a question to the page can tell. */
export const until = async (holds: () => Promise<unknown>, patience = 15_000) => {
  for (const from = Date.now(); !(await holds()); ) {
    if (Date.now() - from > patience) throw new Error(`This has not come true: ${holds}`)
    await new Promise(done => setTimeout(done, 50))
  }
}
