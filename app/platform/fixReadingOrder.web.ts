import type { FlatList } from 'react-native'

let made = 0

/** Inverted lists begin with the newest row, which is at the bottom: screen readers should reach it last. */
export const fixReadingOrder = (found: FlatList | null) => {
  const list: HTMLElement | undefined = found?.getScrollableNode()
  const content = list?.firstElementChild
  const tell = () => {
    const rows = [...(content?.children ?? [])].reverse()
    for (const row of rows) row.id ||= `row-${++made}`
    content?.setAttribute('aria-owns', rows.map(({ id }) => id).join(' '))
  }
  tell()
  const rows = new MutationObserver(tell)
  if (content) rows.observe(content, { childList: true })
  return () => rows.disconnect()
}
