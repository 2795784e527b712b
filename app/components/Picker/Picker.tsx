import { memo, type ReactNode, type Ref, useCallback, useEffect, useImperativeHandle, useRef, useState } from 'react'
import { ScrollView, StyleSheet, Text, type TextStyle, View } from 'react-native'
import { Color, Font, fontScale } from '#/core/theme'
import { onWheelStep } from '#/platform/mouseWheel'
import { adjustable } from './adjustable'
import type { ChoiceEntry, ChoiceKey } from './ChoiceEntry'
import { useWheel } from './useWheel'

export interface PickerHandle<Key extends ChoiceKey> {
  /** The selected option, or the first one by default. */
  readonly selected: ChoiceEntry<Key> | undefined
}

interface Props<Key extends ChoiceKey> {
  data: readonly ChoiceEntry<Key>[]
  selectedValue?: Key
  /** Controlled by `selectedValue`: the parent has to pass back the value that `onValueChange` reports. */
  selfControlProps?: boolean
  itemHeight?: number
  /** Number of visible options. */
  itemNum?: number
  paddingLeft?: number
  paddingRight?: number
  textCss?: TextStyle
  scrollEnable?: boolean
  /** Renders an option in place of its text. */
  renderItem?: (entry: ChoiceEntry<Key>, isChosen: boolean) => ReactNode
  onValueChange?: (entry: ChoiceEntry<Key>) => void
  onTouchStart?: () => void
  onTouchEnd?: () => void
  /** Label for screen readers. */
  label?: string
  ref?: Ref<PickerHandle<Key>>
}

/** Font sizes by distance from the selected option. */
const sizes = [Font.font17, Font.font16, Font.font15]

interface EntryProps {
  text: string
  distance: number
  height: number
  isDark: boolean
  textCss?: TextStyle
  at: number
  onPress: (at: number) => void
}
const Entry = memo(({ text, distance, height, isDark, textCss, at, onPress }: EntryProps) => (
  <Text
    numberOfLines={1}
    onPress={() => onPress(at)}
    suppressHighlighting
    style={[styles.entry, sizes[distance], { height, lineHeight: fontScale(height) }, isDark && styles.chosen, textCss]}
  >
    {text}
  </Text>
))

/** A wheel of options: the one that stops in the middle is selected. */
export const Picker = <Key extends ChoiceKey>({
  data,
  selectedValue,
  selfControlProps = false,
  itemHeight = 43,
  itemNum = 5,
  paddingLeft = 0,
  paddingRight = 0,
  textCss,
  scrollEnable = true,
  renderItem,
  onValueChange,
  onTouchStart,
  onTouchEnd,
  label,
  ref,
}: Props<Key>) => {
  const placeOf = (key: Key | undefined) => data.findIndex(entry => entry.key === key)
  const [turned, setTurned] = useState(() => (selectedValue === undefined ? 0 : placeOf(selectedValue)))
  const driven = selfControlProps ? placeOf(selectedValue) : -1
  if (driven >= 0 && driven !== turned) setTurned(driven)
  const at = driven >= 0 ? driven : turned

  const turn = (place: number) => {
    const entry = data[place]
    if (!entry || place === at) return
    setTurned(place)
    onValueChange?.(entry)
  }
  const latest = useRef(turn)
  latest.current = turn
  const onPress = useCallback((place: number) => latest.current(place), [])
  const step = (by: number) => scrollEnable && turn(Math.max(at, 0) + by)
  const { scroll, handlers } = useWheel({ at, length: data.length, itemHeight, onTurn: turn })
  const latestStep = useRef(step)
  latestStep.current = step
  useEffect(() => onWheelStep(scroll.current?.getScrollableNode(), by => latestStep.current(by)), [scroll])
  useImperativeHandle(ref, () => ({ selected: data[at] ?? data[0] }), [data, at])

  const before = itemHeight * Math.floor(itemNum / 2)
  return (
    <View
      {...adjustable({
        label,
        at,
        disabled: !scrollEnable,
        texts: data.map(({ value }) => value),
        keys: { ArrowUp: -1, ArrowDown: 1 },
        step,
      })}
      style={[styles.wheel, !scrollEnable && styles.still, { height: itemHeight * itemNum, paddingLeft, paddingRight }]}
    >
      <View style={[styles.band, { top: before, height: itemHeight }]} />
      <ScrollView
        ref={scroll}
        testID="wheel"
        // The surrounding wheel handles the keys.
        tabIndex={-1}
        scrollEnabled={scrollEnable}
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={16}
        snapToInterval={itemHeight}
        nestedScrollEnabled
        scrollsToTop={false}
        style={snapping.wheel}
        contentContainerStyle={{ paddingVertical: before }}
        {...handlers}
        onTouchStart={() => {
          handlers.onTouchStart()
          onTouchStart?.()
        }}
        onTouchEnd={() => {
          handlers.onTouchEnd()
          onTouchEnd?.()
        }}
        onTouchCancel={() => {
          handlers.onTouchCancel()
          onTouchEnd?.()
        }}
      >
        {data.map((entry, place) => (
          // Keyed by index: the wheel keeps its position when its options change.
          // biome-ignore lint/suspicious/noArrayIndexKey: the place is what stays
          <View key={place} style={[snapping.entry, { height: itemHeight }]}>
            {renderItem ? (
              renderItem(entry, place === at)
            ) : (
              <Entry
                text={entry.value}
                at={place}
                distance={at < 0 ? 2 : Math.min(Math.abs(place - at), 2)}
                height={itemHeight}
                isDark={scrollEnable && place === at}
                textCss={textCss}
                onPress={onPress}
              />
            )}
          </View>
        ))}
      </ScrollView>
    </View>
  )
}

/** CSS scroll snapping for browsers; phones use the snap interval. */
const snapping = {
  wheel: { flex: 1, scrollSnapType: 'y mandatory', overscrollBehavior: 'contain' },
  entry: { justifyContent: 'center', scrollSnapAlign: 'center' },
} as const

const hairline = StyleSheet.hairlineWidth

const styles = StyleSheet.create({
  still: { opacity: 0.35 },
  // Shares the available width with other wheels.
  wheel: { width: '100%', flexShrink: 1, overflow: 'hidden', backgroundColor: Color.white },
  band: {
    position: 'absolute',
    left: 0,
    right: 0,
    backgroundColor: Color.lineDark,
    borderTopWidth: hairline,
    borderBottomWidth: hairline,
    borderColor: Color.line,
  },
  entry: { textAlign: 'center', color: Color.textGray, paddingHorizontal: 4 },
  chosen: { color: Color.textDark },
})
