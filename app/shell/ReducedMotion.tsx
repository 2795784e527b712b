import { observer } from 'mobx-react-lite'
import { useRef } from 'react'
import { Log } from '#/core/log/Log'
import { observablePromise } from '#/core/screen/observablePromise'
import { lazy } from '#/data/lazy'
import { motion } from '#/platform/motion'

// Lazy: a start needs no Reanimated.
const reanimated = lazy(() => observablePromise(() => import('react-native-reanimated').catch(Log.error)))

/** Passes changes of the system's setting to Reanimated, which only reads it at the start. */
export const ReducedMotion = observer(() => {
  const wasReduced = useRef(false)
  wasReduced.current ||= motion.isReduced
  const library = wasReduced.current && reanimated()()
  if (!library) return null
  const { ReducedMotionConfig, ReduceMotion } = library
  return <ReducedMotionConfig mode={motion.isReduced ? ReduceMotion.Always : ReduceMotion.Never} />
})
