import type { Page } from 'playwright-core'

/** Runs in the page. What a wheel over this point moves, and the promise that it has come to rest. */
const watchList = ([x, y]: readonly [number, number]) => {
  let list = document.elementFromPoint(x, y)
  while (list && !(list.scrollHeight > list.clientHeight && /auto|scroll/.test(getComputedStyle(list).overflowY)))
    list = list.parentElement
  if (!list) throw new Error(`Nothing can be scrolled at ${x}, ${y}`)
  const moved = new Promise((done, failed) => {
    list.addEventListener('scrollend', done, { once: true })
    setTimeout(failed, 30_000, new Error('The wheel has moved nothing'))
  })
  // Its rows are drawn after it, by and by: they stand once nothing changes while the page has time.
  const atLeisure = () => new Promise(done => requestIdleCallback(done))
  const stands = async () => {
    await moved
    for (let last = ''; last !== list.innerHTML; await atLeisure()) last = list.innerHTML
  }
  return { stands: stands() }
}

/** Turns the wheel over a list, and waits until it has moved and stands. */
export const turnWheel = async (page: Page, by: number, at: readonly [x: number, y: number] = [195, 500]) => {
  const list = await page.evaluateHandle(watchList, at)
  await page.mouse.move(...at)
  await page.mouse.wheel(0, by)
  await list.evaluate(({ stands }) => stands)
}
