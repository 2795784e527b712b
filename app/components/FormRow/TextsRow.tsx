import { StyleSheet, View } from 'react-native'
import { NumberedTexts } from '#/components/TitledLine/TitledLine'
import { FormRow } from './FormRow'

interface Props {
  label: string
  texts: readonly string[]
  onPress: () => void
}

/** A row for some texts, each of which is shown whole. */
export const TextsRow = ({ label, texts, onPress }: Props) => (
  <FormRow label={label} value={texts.join(' ')} onPress={onPress}>
    {texts.length > 0 && (
      <View style={styles.texts}>
        <NumberedTexts texts={texts} />
      </View>
    )}
  </FormRow>
)

const styles = StyleSheet.create({ texts: { flex: 1, paddingVertical: 14 } })
