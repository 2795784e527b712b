import { useEffect, useState } from 'react'
import { type ColorValue, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native'
import type { ChoiceEntry } from '#/components/Picker/ChoiceEntry'
import { Press } from '#/components/Press/Press'
import { Color, Font } from '#/core/theme'

interface Props<Entry extends ChoiceEntry<string>> {
  data: readonly Entry[]
  /** Key of the selected option. */
  selected?: string
  changeItem: (entry: Entry) => void
}

interface RowsProps<Entry extends ChoiceEntry<string>> extends Props<Entry> {
  rowStyle?: StyleProp<ViewStyle>
  isCentred?: boolean
}

/** Marks a pressed option at once, before the parent passes the new value. */
const Rows = <Entry extends ChoiceEntry<string>>({
  data,
  selected,
  changeItem,
  rowStyle,
  isCentred,
}: RowsProps<Entry>) => {
  const [chosen, setChosen] = useState(selected)
  useEffect(() => setChosen(selected), [selected])
  return data.map(entry => {
    const isChosen = entry.key === chosen
    return (
      <Press
        key={entry.key}
        accessibilityRole="radio"
        aria-checked={isChosen}
        onPress={() => {
          setChosen(entry.key)
          changeItem(entry)
        }}
        style={[styles.row, isCentred && styles.centred, rowStyle]}
      >
        <Text numberOfLines={1} style={[styles.text, isChosen && styles.chosen, isChosen && isCentred && styles.bold]}>
          {entry.value}
        </Text>
      </Press>
    )
  })
}

/** A list of options with a single choice. */
export const Select = <Entry extends ChoiceEntry<string>>(props: Props<Entry>) => (
  <View accessibilityRole="radiogroup" style={styles.select}>
    <Rows {...props} />
  </View>
)

interface BoxProps<Entry extends ChoiceEntry<string>> extends Props<Entry> {
  showShadow?: boolean
  hideTangle?: boolean
  backgroundColor?: ColorValue
  /** Colour of the triangle. */
  borderBottomColor?: ColorValue
  rowStyle?: StyleProp<ViewStyle>
}

/** A dropdown panel with a triangle, for a single choice. */
export const SelectBox = <Entry extends ChoiceEntry<string>>({
  showShadow = false,
  hideTangle = false,
  backgroundColor = Color.lineDark,
  borderBottomColor = Color.lineDark,
  ...rows
}: BoxProps<Entry>) => (
  <View style={[styles.box, showShadow && styles.shadow]}>
    {!hideTangle && <View style={[styles.triangle, { borderBottomColor }]} />}
    <View accessibilityRole="radiogroup" style={[styles.panel, { backgroundColor }]}>
      <Rows {...rows} isCentred />
    </View>
  </View>
)

const styles = StyleSheet.create({
  select: { width: '100%', backgroundColor: Color.lineDark },
  row: {
    height: 53,
    justifyContent: 'center',
    paddingHorizontal: 15,
    borderBottomWidth: 1,
    borderBottomColor: Color.line,
  },
  centred: { alignItems: 'center' },
  text: { ...Font.font15, color: Color.textDark },
  chosen: { color: Color.primary },
  bold: Font.fontBold,
  box: { marginTop: -5 },
  shadow: {
    borderWidth: 1,
    borderColor: '#f2f2f2',
    borderRadius: 5,
    boxShadow: '0 0 10px rgba(211, 211, 211, 0.8)',
  },
  triangle: {
    width: 10,
    height: 11,
    marginLeft: 75,
    borderLeftWidth: 5,
    borderRightWidth: 5,
    borderBottomWidth: 11,
    borderLeftColor: 'transparent',
    borderRightColor: 'transparent',
  },
  panel: { borderRadius: 5, overflow: 'hidden' },
})
