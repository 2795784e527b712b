import { AccessibilityInfo, Animated } from 'react-native'

test('slide() takes no time with reduced motion, also if the setting changes at runtime', async () => {
  const listen = jest.spyOn(AccessibilityInfo, 'addEventListener')
  jest.spyOn(AccessibilityInfo, 'isReduceMotionEnabled').mockResolvedValue(true)
  const timing = jest.spyOn(Animated, 'timing')
  const { motion, slide } = require('./motion') as typeof import('./motion')
  await Promise.resolve()
  const durationNow = () => {
    slide(new Animated.Value(0), { toValue: 1, duration: 150, useNativeDriver: true })
    return [motion.isReduced, timing.mock.lastCall?.[1].duration]
  }
  expect(durationNow()).toEqual([true, 0])
  const [, change] = listen.mock.lastCall ?? []
  ;(change as (isReduced: boolean) => void)(false)
  expect(durationNow()).toEqual([false, 150])
})
