import { useRef } from 'react'
import type { GestureResponderEvent, ViewProps } from 'react-native'

interface Drag {
  onStart?: () => void
  /** How far the finger has come from where it was put down. */
  onMove: (distance: number) => void
  onEnd?: () => void
}

/** Makes a view a handle that a finger or a mouse pulls to the side; the page under it stays where it is. */
export const useDrag = ({ onStart, onMove, onEnd }: Drag): ViewProps => {
  const from = useRef(0)
  return {
    onStartShouldSetResponder: () => true,
    onResponderTerminationRequest: () => false,
    onResponderGrant: ({ nativeEvent }: GestureResponderEvent) => {
      from.current = nativeEvent.pageX
      onStart?.()
      // Else Android's lists would take over the finger as soon as it strays up or down.
      return true
    },
    onResponderMove: ({ nativeEvent }: GestureResponderEvent) => onMove(nativeEvent.pageX - from.current),
    onResponderRelease: onEnd,
    onResponderTerminate: onEnd,
  }
}
