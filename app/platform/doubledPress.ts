import type { GestureResponderEvent, ViewProps } from 'react-native'
import { lastPress, type Point } from './lastPress'

/** On phones each `Pressable` checks its own presses. */
export const dropDoubledPresses = () => {}

/** From a drag on, a finger does not press. */
const SLOP = 10
let begun: (Point & { time: number }) | undefined

const pointOf = ({ nativeEvent: { pageX: x, pageY: y } }: GestureResponderEvent) => ({ x, y })

/** For the view around the whole app: notes when a finger has swiped, as after that a press means what it finds. */
export const swipes: Pick<ViewProps, 'onTouchStart' | 'onTouchEnd' | 'onTouchCancel'> = {
  onTouchStart(event) {
    begun = { ...pointOf(event), time: performance.now() }
  },
  onTouchEnd(event) {
    const { x, y } = pointOf(event)
    if (begun && Math.hypot(x - begun.x, y - begun.y) > SLOP) lastPress.noteSwipe(begun.time)
  },
  // Android takes the touch away from the app once a list scrolls.
  onTouchCancel() {
    if (begun) lastPress.noteSwipe(begun.time)
  },
}
