import type { FlatList } from 'react-native'

let made = 0

/** An inverted list begins with its newest row, which lies at the lower end: a screen reader is to hear it last. */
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
