import { StyleSheet, Text, View } from 'react-native'
import { Icon } from '#/components/Icon/Icon'
import { Press } from '#/components/Press/Press'
import { Color, Font, fontScale, fontScaleV2 } from '#/core/theme'

interface Option {
  readonly key: string
  readonly value: string
  /** Second line. */
  readonly extendValue?: string
}

interface Props<Entry extends Option> {
  data: readonly Entry[]
  /** The selected option; a controlled value. */
  value?: Option
  /** Called when another option is selected. */
  onPress: (entry: Entry) => void
  /** Position of the check mark; none by default. */
  mark?: 'before' | 'after'
  /** Label for screen readers. */
  label?: string
}

/** A few options with a single choice, two to a line. */
export const Options = <Entry extends Option>({ data, value, onPress, mark, label }: Props<Entry>) => (
  <View accessibilityRole="radiogroup" accessibilityLabel={label} style={styles.group}>
    {data.map(entry => {
      const isChosen = entry.key === value?.key
      const sign = mark && (
        <Icon name="radio" size={17} color={isChosen ? Color.primary : Color.disabledText} filled={isChosen} />
      )
      return (
        <Press
          key={entry.key}
          accessibilityRole="radio"
          aria-checked={isChosen}
          onPress={() => isChosen || onPress(entry)}
          style={[styles.option, mark === 'after' && styles.apart, isChosen && styles.chosen]}
        >
          {mark === 'before' && sign}
          <View style={styles.words}>
            <Text
              numberOfLines={1}
              style={[styles.text, mark === 'before' && styles.small, isChosen && styles.chosenText]}
            >
              {entry.value}
            </Text>
            {entry.extendValue && (
              <Text style={[styles.second, isChosen && styles.chosenText]}>{entry.extendValue}</Text>
            )}
          </View>
          {mark === 'after' && sign}
        </Press>
      )
    })}
  </View>
)

const styles = StyleSheet.create({
  group: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 12 },
  option: {
    width: '48%',
    minHeight: 50,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    paddingHorizontal: 8,
    paddingVertical: 8,
    borderWidth: 1,
    borderRadius: 4,
    borderColor: Color.disabledText,
    backgroundColor: Color.white,
  },
  apart: { justifyContent: 'space-between', paddingHorizontal: 10 },
  chosen: { borderColor: Color.primary, backgroundColor: Color.primaryLight },
  words: { flexShrink: 1, alignItems: 'center' },
  text: { ...Font.font16, color: Color.text },
  small: Font.font13,
  second: { ...fontScaleV2(11), lineHeight: fontScale(17), color: Color.textGray },
  chosenText: { color: Color.primary },
})
