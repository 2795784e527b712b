import type { anchorScroll as phone } from './anchorScroll'

/** Close to its beginning the list follows what comes. */
const CLOSE = 60

/** Older Safaris do not keep the row that somebody reads in its place. */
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
  // A long conversation loses its oldest row for each new one: then its height stays.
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
