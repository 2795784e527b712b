import { observable, runInAction } from 'mobx'
import { AccessibilityInfo, Animated } from 'react-native'

/** The system's setting for people whom motion makes ill: nothing slides, turns or scrolls by itself. */
export const motion = observable({ isReduced: false })

const setReduced = (isReduced: boolean) => runInAction(() => Object.assign(motion, { isReduced }))
AccessibilityInfo.isReduceMotionEnabled().then(setReduced, () => {})
AccessibilityInfo.addEventListener('reduceMotionChanged', setReduced)

/** `Animated.timing` for what moves; with reduced motion it is over at once. */
export const slide = (value: Animated.Value, config: Animated.TimingAnimationConfig) =>
  Animated.timing(value, motion.isReduced ? { ...config, duration: 0 } : config)
