import { useEffect, useRef } from 'react'
import { ScrollView, type ScrollViewInstance, type StyleProp, StyleSheet, Text, type ViewStyle } from 'react-native'
import type { ChoiceEntry } from '#/components/Picker/ChoiceEntry'
import { Press } from '#/components/Press/Press'
import { Color, Font, fontScale } from '#/core/theme'
import { motion } from '#/platform/motion'

interface Props<Entry extends ChoiceEntry<string>> {
  data?: readonly Entry[]
  /** Key of the active tab. */
  active?: string | null
  style?: StyleProp<ViewStyle>
  onPress?: (entry: Entry, at: number) => void
}

/** Scrollable tabs. Keeps the active one visible, even if it changes while the page is covered. */
export const SwipeTab = <Entry extends ChoiceEntry<string>>({
  data = [],
  active = '',
  style,
  onPress,
}: Props<Entry>) => {
  const strip = useRef<ScrollViewInstance>(null)
  const places = useRef(new Map<string, number>())
  const show = (key: string, isSmooth: boolean) =>
    strip.current?.scrollTo({
      x: Math.max((places.current.get(key) ?? 0) - 2, 0),
      animated: isSmooth && !motion.isReduced,
    })
  // biome-ignore lint/correctness/useExhaustiveDependencies: the person may look elsewhere until another one is active
  useEffect(() => {
    // A new strip is already at its start: scrolling it would force a layout.
    if (places.current.size) show(active ?? '', true)
  }, [active])
  return (
    <ScrollView
      ref={strip}
      horizontal
      showsHorizontalScrollIndicator={false}
      style={[styles.strip, style]}
      contentContainerStyle={styles.tabs}
      role="tablist"
    >
      {data.map((entry, index) => {
        const isActive = entry.key === active
        return (
          <Press
            key={entry.key}
            accessibilityRole="tab"
            aria-selected={isActive}
            onLayout={({ nativeEvent }) => {
              const { x, width } = nativeEvent.layout
              // A covered page has no layout; it gets its former one back.
              if (!width) return
              const hasMoved = places.current.get(entry.key) !== x
              places.current.set(entry.key, x)
              if (isActive && hasMoved) show(entry.key, false)
            }}
            onPress={() => {
              show(entry.key, true)
              onPress?.(entry, index)
            }}
            style={styles.tab}
          >
            <Text style={[styles.text, isActive && styles.active]}>{entry.value}</Text>
          </Press>
        )
      })}
    </ScrollView>
  )
}

const styles = StyleSheet.create({
  strip: { height: 48, flexGrow: 1, flexShrink: 1 },
  tabs: { alignItems: 'center' },
  tab: { height: 30, justifyContent: 'center', paddingHorizontal: 10, backgroundColor: Color.white },
  text: { ...Font.font15, lineHeight: fontScale(18), color: '#949494' },
  active: { ...Font.fontBold, color: Color.textDark },
})
