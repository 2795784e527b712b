import { observer } from 'mobx-react-lite'
import { StyleSheet, Text, View } from 'react-native'
import { Field } from '#/components/Field/Field'
import { Color, Font } from '#/core/theme'
import type { CompanySearch } from './CompanySearch'

const LONGEST = 46

interface Props {
  model: CompanySearch
  placeholder: string
  /** Label; with it the field shows a letter count. */
  label?: string
}

/** Input for a company's name. */
export const CompanyNameField = observer(({ model, placeholder, label }: Props) => (
  <View style={styles.field}>
    {label && <Text style={styles.label}>{label}</Text>}
    <Field
      value={model.text}
      onChangeText={model.onCompanyChangeText}
      onClear={label ? undefined : () => model.onCompanyChangeText('')}
      after={
        label && (
          <Text style={styles.count}>
            {model.text.length}/{LONGEST}
          </Text>
        )
      }
      placeholder={placeholder}
      maxLength={LONGEST}
      returnKeyType="search"
      enterKeyHint="search"
      autoCorrect={false}
      autoFocus
    />
  </View>
))

const styles = StyleSheet.create({
  field: { paddingHorizontal: 20 },
  label: { ...Font.font14, paddingTop: 16, color: Color.textGray },
  count: { ...Font.font13, marginLeft: 10, color: Color.textGray },
})
