import { StyleSheet, Text, View } from 'react-native'
import { Icon } from '#/components/Icon/Icon'
import { Press } from '#/components/Press/Press'
import { Color, Font } from '#/core/theme'

interface RadioEntry<Id extends string> {
  readonly id: Id
  readonly value: string
}

interface Props<Id extends string> {
  data: readonly RadioEntry<Id>[]
  checked?: string
  spacing?: number
  iconSize?: number
  onChecked: (entry: RadioEntry<Id>) => void
}

/** Radio buttons side by side; a controlled value. */
export const RadioBox = <Id extends string>({ data, checked, spacing = 57, iconSize = 21, onChecked }: Props<Id>) => (
  <View accessibilityRole="radiogroup" style={[RadioBoxStyles.content, { columnGap: spacing }]}>
    {data.map(entry => {
      const isChecked = entry.id === checked
      return (
        <Press
          key={entry.id}
          accessibilityRole="radio"
          aria-checked={isChecked}
          hitSlop={12}
          onPress={() => onChecked(entry)}
          style={RadioBoxStyles.content}
        >
          <Icon name="radio" filled={isChecked} size={iconSize} color={isChecked ? Color.primary : Color.textGray} />
          <Text style={[RadioBoxStyles.title, isChecked && RadioBoxStyles.checked]}>{entry.value}</Text>
        </Press>
      )
    })}
  </View>
)

export const RadioBoxStyles = StyleSheet.create({
  content: { flexDirection: 'row', alignItems: 'center' },
  icon: { width: 21, height: 21 },
  title: { ...Font.font14, color: Color.textLight, marginLeft: 5 },
  checked: { color: Color.primary },
})
