import { useState } from 'react'
import { StyleSheet, type TextInputProps } from 'react-native'
import { i } from '#/core/ServiceHub'
import { Color, fontScaleV2 } from '#/core/theme'
import { TextInput } from '#/platform/textInput'

interface Props extends Omit<TextInputProps, 'style'> {
  value: string
  onChangeText: (text: string) => void
  placeholder: string
}

export const CRegisterInput = ({ placeholder, maxLength = 20, ...input }: Props) => {
  const [isActive, setActive] = useState(false)
  return (
    <TextInput
      accessibilityLabel={i(placeholder)}
      placeholder={i(placeholder)}
      placeholderTextColor={Color.CRegister.placeHolderColor}
      maxLength={maxLength}
      {...input}
      onFocus={() => setActive(true)}
      onBlur={() => setActive(false)}
      style={[styles.input, isActive && styles.active]}
    />
  )
}

const styles = StyleSheet.create({
  input: {
    ...fontScaleV2(16),
    height: 50,
    borderWidth: 1,
    borderRadius: 4,
    borderColor: Color.disabledText,
    paddingHorizontal: 15,
    paddingVertical: 0,
    color: Color.CRegister.text,
    outlineWidth: 0,
  },
  active: { borderColor: Color.primary },
})
