import { type ReactNode, useRef } from 'react'
import { StyleSheet, View } from 'react-native'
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
  children: ReactNode
}

/** What is pulled along a track. */
export const Handle = ({ at, cell, size, top = 0, onDrag, onStart, onEnd, disabled = false, children }: Props) => {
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
      accessibilityRole="adjustable"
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
