import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native'
import { Icon } from '#/components/Icon/Icon'
import { Press } from '#/components/Press/Press'
import { i } from '#/core/ServiceHub'
import { Color, Font } from '#/core/theme'

interface Props {
  text?: string
  /** Maximum number of tags. */
  tagCount?: number
  selectedCount?: number
  viewStyle?: StyleProp<ViewStyle>
  onPress?: () => void
}

const GREY = '#D9D9D9'

/** Button to add a custom tag, disabled at the maximum. */
export const TagAdd = ({ text = i('自定义'), tagCount = 0, selectedCount = 0, viewStyle, onPress }: Props) => {
  const disabled = selectedCount >= tagCount
  const color = disabled ? GREY : Color.primary
  const button = (
    <Press disabled={disabled} onPress={onPress} style={[styles.button, { borderColor: color }]}>
      <Icon name="add" size={12} color={color} />
      <Text style={[styles.text, { color }]}>{text}</Text>
    </Press>
  )
  return viewStyle ? <View style={viewStyle}>{button}</View> : button
}

const styles = StyleSheet.create({
  button: {
    width: 182,
    height: 40,
    flexDirection: 'row',
    gap: 6,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 4,
  },
  text: Font.font14,
})
