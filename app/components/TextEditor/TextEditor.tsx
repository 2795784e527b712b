import { observer } from 'mobx-react-lite'
import type { ComponentProps } from 'react'
import { StyleSheet, Text, View } from 'react-native'
import { FormPage } from '#/components/FormPage/FormPage'
import { i } from '#/core/ServiceHub'
import { Color, Font } from '#/core/theme'
import { TextBox } from './TextBox'
import type { TextEditorModel } from './TextEditorModel'

interface Props extends Omit<ComponentProps<typeof TextBox>, 'value' | 'onChangeText'> {
  model: TextEditorModel
  title: string
  done?: string
  /** Passed to the header. */
  onBack?: (() => void) | null
  /** Text above the field. */
  label?: string
  /** Text below the field. */
  note?: string
}

/** Screen that edits one text: the keyboard is open, and the submit button stays visible. */
export const TextEditor = observer(({ model, title, done = i('确定'), onBack, label, note, ...box }: Props) => (
  <FormPage title={title} onBack={onBack} done={done} onDone={model.onSavePress}>
    <View style={styles.body}>
      {!!label && <Text style={styles.label}>{label}</Text>}
      <TextBox
        autoFocus
        accessibilityLabel={box.placeholder || label || title}
        {...box}
        value={model.text}
        onChangeText={model.onChangeText}
      />
      {!!note && <Text style={styles.note}>{note}</Text>}
    </View>
  </FormPage>
))

const styles = StyleSheet.create({
  body: { padding: 20, gap: 12 },
  label: { ...Font.font15, color: Color.textDark },
  note: { ...Font.font13, color: Color.textGray },
})
