import { observer } from 'mobx-react-lite'
import { StyleSheet, Text, TextInput, View } from 'react-native'
import { Color, Font, fontScaleV2 } from '#/core/theme'
import type { CompanySearch } from './CompanySearch'

const LONGEST = 46

/** Where the name of a company is typed, below what it is for. */
export const CompanyNameField = observer(
  ({ model, label, placeholder }: { model: CompanySearch; label: string; placeholder: string }) => (
    <View style={styles.field}>
      <Text style={styles.label}>{label}</Text>
      <View style={styles.line}>
        <TextInput
          autoFocus
          autoCorrect={false}
          accessibilityLabel={placeholder}
          placeholder={placeholder}
          placeholderTextColor={Color.textGray}
          maxLength={LONGEST}
          returnKeyType="search"
          enterKeyHint="search"
          value={model.text}
          onChangeText={model.onCompanyChangeText}
          style={styles.text}
        />
        <Text style={styles.count}>
          {model.text.length}/{LONGEST}
        </Text>
      </View>
    </View>
  ),
)

const styles = StyleSheet.create({
  field: { paddingHorizontal: 25, paddingTop: 16, borderBottomWidth: 1, borderColor: Color.line },
  label: { ...Font.font14, color: Color.textGray },
  line: { height: 50, flexDirection: 'row', alignItems: 'center', gap: 10 },
  text: {
    ...fontScaleV2(16),
    flex: 1,
    minWidth: 0,
    alignSelf: 'stretch',
    paddingVertical: 0,
    color: Color.textDark,
    outlineWidth: 0,
  },
  count: { ...Font.font13, color: Color.textGray },
})
