import { useEffect, useRef } from 'react'

interface Search {
  value?: string
  onChangeText: (text: string) => void
  onSearch: () => void
  found?: unknown
}

/** How long leaving the field waits for the press that ended it: what that was meant for must not move before. */
const PRESS_MS = 250

/** What a field does that also searches when it is left: for a text that nobody has searched for, and only where nothing was chosen. */
export const useSearchWhenLeft = ({ value, onChangeText, onSearch, found }: Search) => {
  const text = useRef(value)
  /** The text for which there is nothing left to do. */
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
