import type { GestureResponderEvent, ViewProps } from 'react-native'
import { lastPress, type Point } from './lastPress'

/** On phones each `Pressable` checks its own presses. */
export const dropDoubledPresses = () => {}

/** Distance after which a touch is a drag. */
const SLOP = 10
let begun: (Point & { time: number }) | undefined

const pointOf = ({ nativeEvent: { pageX: x, pageY: y } }: GestureResponderEvent) => ({ x, y })

/** Handlers for the root view: after a swipe the next press is deliberate. */
export const swipes: Pick<ViewProps, 'onTouchStart' | 'onTouchEnd' | 'onTouchCancel'> = {
  onTouchStart(event) {
    begun = { ...pointOf(event), time: performance.now() }
    lastPress.noteTouch(begun.time)
  },
  onTouchEnd(event) {
    const { x, y } = pointOf(event)
    if (begun && Math.hypot(x - begun.x, y - begun.y) > SLOP) lastPress.noteSwipe(begun.time)
  },
  // Android cancels the touch when a list starts to scroll.
  onTouchCancel() {
    if (begun) lastPress.noteSwipe(begun.time)
  },
}
