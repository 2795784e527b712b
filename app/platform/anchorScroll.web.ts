import type { anchorScroll as phone } from './anchorScroll'

/** Distance from the start within which the list follows new rows. */
const CLOSE = 60

/** Older Safaris have no scroll anchoring. */
export const anchorScroll: typeof phone = found => {
  const list: HTMLElement | undefined = found?.getScrollableNode()
  const content = list?.firstElementChild
  if (!list || !content || CSS.supports('overflow-anchor', 'auto')) return
  let row: HTMLElement | undefined
  let place = 0
  const note = () => {
    const rows = [...content.children] as HTMLElement[]
    row = rows.find(({ offsetTop, offsetHeight }) => offsetTop + offsetHeight > list.scrollTop)
    place = (row?.offsetTop ?? 0) - list.scrollTop
  }
  const hold = () => {
    if (row?.isConnected && list.scrollTop > CLOSE) list.scrollTop = row.offsetTop - place
    note()
  }
  // Very long conversations drop an old row for each new one: their height does not change.
  const rows = new MutationObserver(hold)
  rows.observe(content, { childList: true })
  const height = new ResizeObserver(hold)
  height.observe(content)
  list.addEventListener('scroll', note, { passive: true })
  return () => {
    rows.disconnect()
    height.disconnect()
    list.removeEventListener('scroll', note)
  }
}
