import { StyleSheet, Text, View } from 'react-native'
import { Color, Font } from '#/core/theme'
import { type ScopeProps, ScopeTrack } from './ScopeTrack'

/** Range slider with labels below the track. */
export const ItCaseSlider = <Key extends string | number>({ width = 300, height = 50, ...scope }: ScopeProps<Key>) => {
  const { data = [] } = scope
  const cell = width / Math.max(data.length, 1)
  return (
    <View style={[styles.slider, { width, height }]}>
      <ScopeTrack {...scope} cell={cell} />
      <View style={styles.labels}>
        {data.map(({ key, text, show }) => (
          <Text key={key} style={[styles.label, { width: cell }]}>
            {show && text}
          </Text>
        ))}
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  slider: { alignSelf: 'center', userSelect: 'none' },
  labels: { flexDirection: 'row', marginTop: 4 },
  label: { ...Font.font13, textAlign: 'center', color: Color.textGray },
})
