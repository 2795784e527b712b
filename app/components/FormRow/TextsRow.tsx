import { StyleSheet } from 'react-native'
import { Press } from '#/components/Press/Press'
import { NumberedTexts } from '#/components/TitledLine/TitledLine'
import { Color } from '#/core/theme'
import { FormRow } from './FormRow'

interface Props {
  label: string
  texts: readonly string[]
  onPress: () => void
}

/** A row with several texts below it. */
export const TextsRow = ({ label, texts, onPress }: Props) => (
  <>
    <FormRow label={label} onPress={onPress} />
    {texts.length > 0 && (
      <Press onPress={onPress} style={styles.texts}>
        <NumberedTexts texts={texts} />
      </Press>
    )}
  </>
)

const styles = StyleSheet.create({
  texts: {
    paddingHorizontal: 20,
    paddingVertical: 12,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: Color.line,
  },
})
