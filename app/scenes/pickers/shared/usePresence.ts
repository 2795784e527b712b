import { useEffect, useRef, useState } from 'react'
import { Animated } from 'react-native'

/** For what comes and goes with a movement: how far it is there, from 0 to 1, and whether it is to be drawn at all. */
export const usePresence = (isOpen: boolean, duration: number, useNativeDriver = true) => {
  const [isThere, setThere] = useState(isOpen)
  const part = useRef(new Animated.Value(isOpen ? 1 : 0)).current
  if (isOpen && !isThere) setThere(true)

  useEffect(() => {
    Animated.timing(part, { toValue: isOpen ? 1 : 0, duration, useNativeDriver }).start(
      ({ finished }) => finished && !isOpen && setThere(false),
    )
  }, [isOpen, part, duration, useNativeDriver])
  return [part, isThere || isOpen] as const
}
