import { useRef } from 'react'
import { StyleSheet, View } from 'react-native'
import { Color } from '#/core/theme'
import { SliderThumb } from './SliderThumb'
import { type ScopeEntry, scopeOf } from './scope'

export interface ScopeProps<Key extends string | number> {
  /** Label for screen readers. */
  label?: string
  data?: readonly (ScopeEntry & { readonly key: Key })[]
  /** Selected keys; none means all. */
  value?: readonly Key[]
  disabled?: boolean
  width?: number
  height?: number
  onChange?: (keys: Key[]) => void
}

interface Props<Key extends string | number> extends ScopeProps<Key> {
  cell: number
  /** Shows a dot for each value. */
  dots?: boolean
  /** True if the thumbs can be dragged. */
  isLoose?: boolean
}

const HANDLE = 20

/** Track with a thumb at each end of the range. If both are on the same value, the dragged one may go either way. */
export const ScopeTrack = <Key extends string | number>({
  label = '',
  data = [],
  value = [],
  disabled = false,
  cell,
  dots = false,
  isLoose = true,
  onChange,
}: Props<Key>) => {
  const [first, last] = scopeOf(data, value)
  const colour = disabled ? Color.line : Color.primary
  const choose = (from: number, to: number) => {
    const next = data.slice(Math.max(from, 0), to + 1).map(({ key }) => key)
    if (next.length && JSON.stringify(next) !== JSON.stringify(value)) onChange?.(next)
  }
  const to = (distance: number, from: number) => from + Math.round(distance / cell)
  const texts = data.map(({ text }) => text)
  const handle = { cell, size: HANDLE * 2, top: -HANDLE / 2, disabled: disabled || !isLoose, texts }
  /** True if both thumbs were on the same value when the drag began. */
  const wasOne = useRef(false)
  const grip = <View style={[styles.grip, { borderColor: colour }]} />
  const bar = (from: number, until: number, backgroundColor: string) => (
    <View style={[styles.bar, { left: (from + 0.5) * cell, width: (until - from) * cell, backgroundColor }]} />
  )
  return (
    <View style={styles.track}>
      {bar(0, data.length - 1, Color.line)}
      {bar(first, last, colour)}
      {dots &&
        data.map(({ key }, index) => {
          const isIn = index >= first && index <= last
          const place = { left: (index + 0.5) * cell - 5, backgroundColor: isIn ? colour : Color.line }
          return <View key={key} style={[styles.dot, place]} />
        })}
      <SliderThumb
        {...handle}
        at={first}
        label={`${label} 下限`}
        onStep={by => choose(Math.min(first + by, last), last)}
        onDrag={(distance, from) => choose(Math.min(to(distance, from), last), last)}
      >
        {grip}
      </SliderThumb>
      <SliderThumb
        {...handle}
        at={last}
        label={`${label} 上限`}
        onStep={by => choose(first, Math.max(last + by, first))}
        onStart={() => {
          wasOne.current = first === last
        }}
        onDrag={(distance, from) => {
          const at = to(distance, from)
          if (wasOne.current) choose(Math.min(at, from), Math.max(at, from))
          else choose(first, Math.max(at, first))
        }}
      >
        {grip}
      </SliderThumb>
    </View>
  )
}

const styles = StyleSheet.create({
  track: { height: HANDLE },
  bar: { position: 'absolute', top: HANDLE / 2 - 2, height: 4, borderRadius: 2 },
  dot: { position: 'absolute', top: HANDLE / 2 - 5, width: 10, height: 10, borderRadius: 5 },
  grip: { width: HANDLE, height: HANDLE, borderRadius: HANDLE / 2, borderWidth: 5, backgroundColor: Color.white },
})
