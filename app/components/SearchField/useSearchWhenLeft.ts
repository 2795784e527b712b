import { useEffect, useRef } from 'react'

interface Search {
  value?: string
  onChangeText: (text: string) => void
  onSearch: () => void
  found?: unknown
}

/** Delay after losing the focus: the target of the press that caused it must not move. */
const PRESS_MS = 250

/** Searches when the field loses the focus, if its text is new and no result has been selected. */
export const useSearchWhenLeft = ({ value, onChangeText, onSearch, found }: Search) => {
  const text = useRef(value)
  /** The last text that was searched or dismissed. */
  const settled = useRef(value)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  const settle = () => {
    clearTimeout(timer.current)
    settled.current = text.current
  }
  const search = () => {
    settle()
    onSearch()
  }
  // biome-ignore lint/correctness/useExhaustiveDependencies: each choice settles the text, and so does going away
  useEffect(() => {
    settle()
    return () => clearTimeout(timer.current)
  }, [found])
  return {
    onSearch: search,
    onChangeText(typed: string) {
      text.current = typed
      onChangeText(typed)
    },
    onBlur() {
      clearTimeout(timer.current)
      if (text.current !== settled.current) timer.current = setTimeout(search, PRESS_MS)
    },
  }
}
