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
  const state = useRef({
    offset: 0,
    isPlaced: false,
    /** It turns by itself to what was chosen. */
    isSent: false,
    isTouched: false,
    isDragged: false,
    isFlung: false,
  })
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)

  const goal = Math.max(at, 0) * itemHeight
  const settle = () => {
    const { isSent } = state.current
    state.current.isSent = false
    const nearest = Math.round(state.current.offset / itemHeight) || 0
    const place = Math.min(Math.max(nearest, 0), length - 1)
    if (place === at) return
    // A slow phone has not got there yet; that is nobody's choice.
    if (isSent) scroll.current?.scrollTo({ y: goal, animated: false })
    else onTurn(place)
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
    const place = () => scroll.current?.scrollTo({ y: goal, animated: state.current.isPlaced })
    state.current.isSent = state.current.offset !== goal
    place()
    // On a phone the content may get its height only now.
    const later = setTimeout(() => {
      if (!state.current.isPlaced) place()
      state.current.isPlaced = true
    })
    return () => clearTimeout(later)
  }, [goal])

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
        if (Math.abs(offset - goal) < 1) state.current.isSent = false
        settleIn(AT_REST)
      },
      onScrollBeginDrag: () => becomes({ isDragged: true, isSent: false }),
      onScrollEndDrag: (event: Scrolled) => becomes({ isDragged: false, offset: read(event) }),
      onMomentumScrollBegin: () => becomes({ isFlung: true }),
      onMomentumScrollEnd: (event: Scrolled) => becomes({ isFlung: false, offset: read(event) }),
      onTouchStart: () => becomes({ isTouched: true, isSent: false }),
      onTouchEnd: () => becomes({ isTouched: false }),
      onTouchCancel: () => becomes({ isTouched: false }),
    },
  }
}
