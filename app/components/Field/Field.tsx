import { type ComponentRef, type ReactNode, type Ref, useState } from 'react'
import { StyleSheet, type TextInputProps, View } from 'react-native'
import { useFittingSize } from '#/components/Chip/useFittingSize'
import { Icon } from '#/components/Icon/Icon'
import { i } from '#/core/ServiceHub'
import { Color, fontScaleV2 } from '#/core/theme'
import { Pressable } from '#/platform/pressable'
import { TextInput } from '#/platform/textInput'

interface Props extends Omit<TextInputProps, 'style'> {
  value: string
  ref?: Ref<ComponentRef<typeof TextInput>>
  /** Shows a button that clears the field. */
  onClear?: () => void
  /** Content before the text. */
  before?: ReactNode
  /** Content after the text. */
  after?: ReactNode
}

/** A single-line text field. */
export const Field = ({ value, onClear, before, after, ...input }: Props) => {
  const [isActive, setActive] = useState(false)
  const { placeholder = '' } = input
  // Shrinks a long placeholder, as a cut one is useless.
  const { size, onLayout } = useFittingSize(value ? '' : placeholder, 17)
  return (
    <View style={[styles.line, isActive && styles.active]}>
      {before}
      <TextInput
        value={value}
        accessibilityLabel={placeholder}
        placeholderTextColor={Color.textGray}
        {...input}
        onFocus={() => setActive(true)}
        onBlur={() => setActive(false)}
        onLayout={onLayout}
        style={[styles.text, fontScaleV2(size)]}
      />
      {onClear && value !== '' && (
        <Pressable accessibilityRole="button" accessibilityLabel={i('清空')} onPress={onClear} style={styles.clear}>
          <Icon name="clear" filled size={18} color={Color.disabledText} />
        </Pressable>
      )}
      {after}
    </View>
  )
}

const styles = StyleSheet.create({
  line: { minHeight: 56, flexDirection: 'row', alignItems: 'center', borderBottomWidth: 1, borderColor: Color.line },
  active: { borderColor: Color.primary },
  text: {
    flex: 1,
    minWidth: 0,
    alignSelf: 'stretch',
    paddingVertical: 0,
    color: Color.textDark,
    outlineWidth: 0,
  },
  clear: { width: 44, height: 44, marginRight: -13, alignItems: 'center', justifyContent: 'center' },
})
