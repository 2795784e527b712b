import { Observer } from 'mobx-react-lite'
import { StyleSheet, Text, View } from 'react-native'
import { Press } from '#/components/Press/Press'
import { Color, fontScaleV2 } from '#/core/theme'
import { keyOf, type Tags, textOf } from './entries'

interface Props<Entry extends object> extends Tags<Entry> {
  selectedData?: readonly Entry[]
  /** The pressed tag and its place in `data`. */
  onChangeSelected?: (entry: Entry, index: number) => void
}

/** Tags to choose from, three to a line. */
export const TagGridList = <Entry extends object>({
  data = [],
  selectedData = [],
  keyName,
  valueName,
  onChangeSelected,
}: Props<Entry>) => (
  <Observer>
    {() => {
      const chosen = new Set(selectedData.map(entry => keyOf(entry, keyName)))
      return (
        <View style={styles.grid}>
          {data.map((entry, at) => {
            const key = keyOf(entry, keyName)
            const text = textOf(entry, valueName)
            const selected = chosen.has(key)
            return (
              <View key={String(key)} style={[styles.cell, at % 3 === 1 && styles.middle]}>
                <Press
                  aria-selected={selected}
                  onPress={() => onChangeSelected?.(entry, at)}
                  style={[styles.tag, selected && styles.selected]}
                >
                  <Text
                    numberOfLines={2}
                    style={[styles.text, text.length > 5 && styles.small, selected && styles.selectedText]}
                  >
                    {text}
                  </Text>
                </Press>
              </View>
            )
          })}
        </View>
      )
    }}
  </Observer>
)

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
  cell: { width: '33%', paddingHorizontal: 4, marginBottom: 10 },
  middle: { width: '34%' },
  tag: {
    height: 40,
    paddingHorizontal: 4,
    borderRadius: 4,
    borderWidth: 1,
    borderColor: Color.disabled,
    backgroundColor: Color.disabled,
    alignItems: 'center',
    justifyContent: 'center',
  },
  selected: { borderColor: Color.primary, backgroundColor: Color.primaryLight },
  text: { ...fontScaleV2(14), color: Color.textDark, textAlign: 'center' },
  small: fontScaleV2(12),
  selectedText: { color: Color.primary },
})
