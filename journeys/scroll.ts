import type { Page } from 'playwright-core'

export const FRAMES = 400
/** Speed of a fling, in points per frame. */
const SPEED = 50

/** Runs in the page. */
const fling = async ({ frames, speed, row }: { frames: number; speed: number; row: string }) => {
  const scrolls = (one: Element) => one.scrollHeight > one.clientHeight && one.clientHeight > 300
  // The list under the middle of the screen, as other tabs may have lists, too.
  let list = document.elementFromPoint(195, 420)
  while (list && !scrolls(list)) list = list.parentElement
  if (!list) throw new Error('There is no list')
  const frame = () => new Promise<number>(requestAnimationFrame)
  const counted = { late: 0, blank: 0 }
  let last = await frame()
  for (let at = 0; at < frames; at++) {
    list.scrollTop += speed
    const now = await frame()
    if (now - last > 25) counted.late++
    last = now
    // At least one of two neighbouring points is within a row, unless the list is blank there.
    const isRow = (top: number) => document.elementFromPoint(195, top)?.closest(row)
    if (!isRow(420) && !isRow(440)) counted.blank++
  }
  return counted
}

/** Scrolls the list; counts late frames and blank ones. */
export const scroll = (page: Page, row: string) => page.evaluate(fling, { frames: FRAMES, speed: SPEED, row })
