import { type ReactNode, useRef } from 'react'
import { StyleSheet, View } from 'react-native'
import { adjustable } from '#/components/Picker/adjustable'
import { useDrag } from './useDrag'

interface Props {
  /** The entry on which it stands, and how wide one is. */
  at: number
  cell: number
  size: number
  top?: number
  /** Hears how far the finger has come and where the handle stood when it was taken. */
  onDrag: (distance: number, from: number) => void
  onStart?: () => void
  onEnd?: () => void
  disabled?: boolean
  /** What it sets, and all that it can be set to, in words. */
  label: string
  texts: readonly string[]
  /** Moves it without a finger. */
  onStep: (by: number) => void
  children: ReactNode
}

const keys = { ArrowLeft: -1, ArrowDown: -1, ArrowRight: 1, ArrowUp: 1 }

/** What is pulled along a track. */
export const SliderThumb = (props: Props) => {
  const { at, cell, size, top = 0, onDrag, onStart, onEnd, disabled = false, label, texts, onStep, children } = props
  const from = useRef(at)
  const drag = useDrag({
    onStart: () => {
      from.current = at
      onStart?.()
    },
    onMove: distance => onDrag(distance, from.current),
    onEnd,
  })
  return (
    <View
      {...(!disabled && drag)}
      {...adjustable({ label, texts, at, keys, disabled, step: by => disabled || onStep(by) })}
      style={[styles.handle, { width: size, height: size, top, left: (at + 0.5) * cell - size / 2 }]}
    >
      {children}
    </View>
  )
}

/** A browser leaves the finger to the handle. */
const ownTouch = { touchAction: 'none' }

const styles = StyleSheet.create({
  handle: { position: 'absolute', alignItems: 'center', justifyContent: 'center', ...ownTouch },
})
