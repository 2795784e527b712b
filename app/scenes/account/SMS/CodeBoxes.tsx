import { observer } from 'mobx-react-lite'
import { useRef, useState } from 'react'
import { type TextInputInstance, View } from 'react-native'
import { i } from '#/core/ServiceHub'
import { os } from '#/platform/os'
import { TextInput } from '#/platform/textInput'
import type { SMSModel } from './SMSModel'
import { styles } from './SMSStyles'

const code = { keyboardType: 'number-pad', autoComplete: 'one-time-code' } as const

/**
 * Four digit boxes. On iPhones each is a text field; on Android an invisible field above them receives typing and
 * autofill.
 */
export const CodeBoxes = observer(({ model }: { model: SMSModel }) => {
  const inputs = useRef<(TextInputInstance | null)[]>([])
  const [active, setActive] = useState(0)
  const isWhole = os === 'android'
  const field = { ...code, onSubmitEditing: model.onNextPress }
  const next = Math.min(model.no.length, 3)

  return (
    <View style={styles.boxes}>
      {model.digits.map((digit, index) => (
        <TextInput
          // biome-ignore lint/suspicious/noArrayIndexKey: the boxes never change places
          key={index}
          ref={input => {
            inputs.current[index] = input
          }}
          {...field}
          value={digit}
          editable={!isWhole}
          autoFocus={!isWhole && index === 0}
          selectTextOnFocus
          accessibilityLabel={`${i('验证码')} ${index + 1}`}
          onFocus={() => setActive(index)}
          onChangeText={text => inputs.current[model.onBoxChange(index, text)]?.focus()}
          onKeyPress={event => {
            const { key } = event.nativeEvent
            if (key === 'Backspace' && !digit) inputs.current[index - 1]?.focus()
            if (!digit || key !== digit) return
            // The same digit again fires no change event: move on to the next box anyway.
            event.preventDefault()
            inputs.current[index + 1]?.focus()
          }}
          style={[styles.box, index === (isWhole ? next : active) && styles.active]}
        />
      ))}
      {isWhole && (
        <TextInput
          {...field}
          value={model.no}
          autoFocus
          caretHidden
          selectTextOnFocus
          accessibilityLabel={i('验证码')}
          onChangeText={model.onCodeChange}
          style={styles.whole}
        />
      )}
    </View>
  )
})
