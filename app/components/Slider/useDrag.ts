import { useRef } from 'react'
import type { GestureResponderEvent, ViewProps } from 'react-native'

interface Drag {
  onStart?: () => void
  /** Distance from the start of the drag. */
  onMove: (distance: number) => void
  onEnd?: () => void
}

/** Handlers for dragging a view horizontally by finger or mouse, without scrolling the page. */
export const useDrag = ({ onStart, onMove, onEnd }: Drag): ViewProps => {
  const from = useRef(0)
  return {
    onStartShouldSetResponder: () => true,
    onResponderTerminationRequest: () => false,
    onResponderGrant: ({ nativeEvent }: GestureResponderEvent) => {
      from.current = nativeEvent.pageX
      onStart?.()
      // Otherwise Android's lists take over the gesture as soon as it strays vertically.
      return true
    },
    onResponderMove: ({ nativeEvent }: GestureResponderEvent) => onMove(nativeEvent.pageX - from.current),
    onResponderRelease: onEnd,
    onResponderTerminate: onEnd,
  }
}
