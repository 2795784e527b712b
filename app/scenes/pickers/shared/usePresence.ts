import { useEffect, useRef, useState } from 'react'
import { Animated } from 'react-native'
import { slide } from '#/platform/motion'

/** Animated presence: a value from 0 to 1, and whether the element has to be rendered. */
export const usePresence = (isOpen: boolean, duration: number, useNativeDriver = true) => {
  const [isThere, setThere] = useState(isOpen)
  const part = useRef(new Animated.Value(isOpen ? 1 : 0)).current
  if (isOpen && !isThere) setThere(true)

  useEffect(() => {
    slide(part, { toValue: isOpen ? 1 : 0, duration, useNativeDriver }).start(
      ({ finished }) => finished && !isOpen && setThere(false),
    )
  }, [isOpen, part, duration, useNativeDriver])
  return [part, isThere || isOpen] as const
}
