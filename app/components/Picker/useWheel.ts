import { type ComponentRef, useEffect, useRef } from 'react'
import type { NativeScrollEvent, NativeSyntheticEvent, ScrollView } from 'react-native'
import { turning } from './turning'

type Scrolled = NativeSyntheticEvent<NativeScrollEvent>

/** After a drag or a fling has ended; a browser does not tell that end, so there it is when nothing moves any more. */
const ENDED = 30
const AT_REST = 100

interface Wheel {
  /** The place that stands in the band. */
  at: number
  length: number
  itemHeight: number
  /** The wheel has come to rest at another place. */
  onTurn: (at: number) => void
}

/** Keeps a scrolled list and a chosen place together. */
export const useWheel = ({ at, length, itemHeight, onTurn }: Wheel) => {
  const scroll = useRef<ComponentRef<typeof ScrollView>>(null)
  const state = useRef({ offset: 0, isPlaced: false, isTouched: false, isDragged: false, isFlung: false })
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)

  const settle = () => {
    const nearest = Math.round(state.current.offset / itemHeight) || 0
    const place = Math.min(Math.max(nearest, 0), length - 1)
    if (place !== at) onTurn(place)
  }
  const latest = useRef(settle)
  latest.current = settle
  const rest = () => {
    latest.current()
    turning.delete(state)
  }
  const settleIn = (delay: number) => {
    clearTimeout(timer.current)
    turning.add(state)
    const { isTouched, isDragged, isFlung } = state.current
    if (!isTouched && !isDragged && !isFlung) timer.current = setTimeout(rest, delay)
  }
  useEffect(
    () => () => {
      clearTimeout(timer.current)
      turning.delete(state)
    },
    [],
  )

  useEffect(() => {
    const place = () => scroll.current?.scrollTo({ y: Math.max(at, 0) * itemHeight, animated: state.current.isPlaced })
    place()
    // On a phone the content may get its height only now.
    const later = setTimeout(() => {
      if (!state.current.isPlaced) place()
      state.current.isPlaced = true
    })
    return () => clearTimeout(later)
  }, [at, itemHeight])

  const becomes = (change: Partial<typeof state.current>) => {
    Object.assign(state.current, change)
    settleIn(ENDED)
  }
  const read = ({ nativeEvent }: Scrolled) => Math.max(nativeEvent.contentOffset.y, 0)
  return {
    scroll,
    handlers: {
      onScroll: (event: Scrolled) => {
        const offset = read(event)
        if (offset === state.current.offset) return
        state.current.offset = offset
        settleIn(AT_REST)
      },
      onScrollBeginDrag: () => becomes({ isDragged: true }),
      onScrollEndDrag: (event: Scrolled) => becomes({ isDragged: false, offset: read(event) }),
      onMomentumScrollBegin: () => becomes({ isFlung: true }),
      onMomentumScrollEnd: (event: Scrolled) => becomes({ isFlung: false, offset: read(event) }),
      onTouchStart: () => becomes({ isTouched: true }),
      onTouchEnd: () => becomes({ isTouched: false }),
      onTouchCancel: () => becomes({ isTouched: false }),
    },
  }
}
