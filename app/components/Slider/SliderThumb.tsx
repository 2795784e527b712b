import { type ReactNode, useRef } from 'react'
import { StyleSheet, View } from 'react-native'
import { adjustable } from '#/components/Picker/adjustable'
import { useDrag } from './useDrag'

interface Props {
  /** Index of its value, and the width of a step. */
  at: number
  cell: number
  size: number
  top?: number
  /** Called with the dragged distance and the index at which the drag began. */
  onDrag: (distance: number, from: number) => void
  onStart?: () => void
  onEnd?: () => void
  disabled?: boolean
  /** Label and all possible values, for screen readers. */
  label: string
  texts: readonly string[]
  /** Moves it by keyboard or screen reader. */
  onStep: (by: number) => void
  children: ReactNode
}

const keys = { ArrowLeft: -1, ArrowDown: -1, ArrowRight: 1, ArrowUp: 1 }

/** Draggable thumb of a slider. */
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

/** Browsers must not scroll while the thumb is dragged. */
const ownTouch = { touchAction: 'none' }

const styles = StyleSheet.create({
  handle: { position: 'absolute', alignItems: 'center', justifyContent: 'center', ...ownTouch },
})
