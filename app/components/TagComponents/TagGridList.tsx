import { Observer } from 'mobx-react-lite'
import { StyleSheet, View } from 'react-native'
import { Chip } from '#/components/Chip/Chip'
import { fittingSize } from '#/components/Chip/fittingSize'
import { usePageSize } from '#/core/theme'
import { keyOf, type Tags, textOf } from './entries'

interface Props<Entry extends object> extends Tags<Entry> {
  selectedData?: readonly Entry[]
  /** Called with the pressed tag and its index in `data`. */
  onChangeSelected?: (entry: Entry, index: number) => void
  /** Columns. */
  columns?: 2 | 3
}

/** Horizontal margins and paddings around a tag's text. */
const PAGE = 32
const TAG = 15

/** Grid of tags. */
export const TagGridList = <Entry extends object>({
  data = [],
  selectedData = [],
  keyName,
  valueName,
  onChangeSelected,
  columns = 3,
}: Props<Entry>) => {
  const room = (usePageSize().width - PAGE) / columns - TAG
  return (
    <Observer>
      {() => {
        const chosen = new Set(selectedData.map(entry => keyOf(entry, keyName)))
        return (
          <View style={styles.grid}>
            {data.map((entry, index) => {
              const key = keyOf(entry, keyName)
              const text = textOf(entry, valueName)
              return (
                <View
                  key={String(key)}
                  style={[styles.cell, columns === 2 ? styles.half : index % 3 === 1 && styles.middle]}
                >
                  <Chip
                    text={text}
                    on={chosen.has(key)}
                    onPress={() => onChangeSelected?.(entry, index)}
                    lines={2}
                    size={Math.max(12, fittingSize(text, room))}
                    style={styles.tag}
                  />
                </View>
              )
            })}
          </View>
        )
      }}
    </Observer>
  )
}

const styles = StyleSheet.create({
  // Negative margin: aligns the outer tags with the page.
  grid: { flexDirection: 'row', flexWrap: 'wrap', marginHorizontal: -4 },
  cell: { width: '33%', paddingHorizontal: 4, marginBottom: 10 },
  middle: { width: '34%' },
  half: { width: '50%' },
  tag: { height: 40, paddingHorizontal: 2 },
})
