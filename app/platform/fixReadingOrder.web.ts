import type { FlatList } from 'react-native'

let made = 0

/** Inverted lists begin with the newest row, which is at the bottom: screen readers should reach it last. */
export const fixReadingOrder = (found: FlatList | null) => {
  const list: HTMLElement | undefined = found?.getScrollableNode()
  const content = list?.firstElementChild
  const setOrder = () => {
    const rows = [...(content?.children ?? [])].reverse()
    for (const row of rows) row.id ||= `row-${++made}`
    content?.setAttribute('aria-owns', rows.map(({ id }) => id).join(' '))
  }
  setOrder()
  const rows = new MutationObserver(setOrder)
  if (content) rows.observe(content, { childList: true })
  return () => rows.disconnect()
}
