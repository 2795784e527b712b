import type { Page } from 'playwright-core'

export const FRAMES = 400
/** Points from one frame to the next: a good fling. */
const SPEED = 50

/** Runs in the page. */
const fling = async ({ frames, speed, row }: { frames: number; speed: number; row: string }) => {
  const scrolls = (one: Element) => one.scrollHeight > one.clientHeight && one.clientHeight > 300
  // Other tabs may have lists, too.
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
    // One of two places so close together is in a row, or the list has a hole.
    const isRow = (top: number) => document.elementFromPoint(195, top)?.closest(row)
    if (!isRow(420) && !isRow(440)) counted.blank++
  }
  return counted
}

/** Scrolls the list and counts the frames that came late, and those that showed no row. */
export const scroll = (page: Page, row: string) => page.evaluate(fling, { frames: FRAMES, speed: SPEED, row })
