import { observer } from 'mobx-react-lite'
import { StyleSheet, Text, View } from 'react-native'
import { Field } from '#/components/Field/Field'
import { Icon } from '#/components/Icon/Icon'
import { Press } from '#/components/Press/Press'
import { i } from '#/core/ServiceHub'
import { Color, Font } from '#/core/theme'
import type { PhoneLineModel } from './PhoneLineModel'

interface Props {
  model: PhoneLineModel
  placeholder?: string
  onRegionPress?: () => void
  onSubmitEditing?: () => void
}

/** Input for a phone number with its region. */
export const PhoneLine = observer(
  ({ model, placeholder, onRegionPress = model.onRegionPress, onSubmitEditing }: Props) => (
    <Field
      value={model.phone}
      onChangeText={model.onPhoneChange}
      onClear={model.onClearNumPress}
      placeholder={placeholder ?? i('请输入您的手机号码')}
      keyboardType="phone-pad"
      autoComplete="tel-national"
      textContentType="telephoneNumber"
      autoFocus
      onSubmitEditing={onSubmitEditing}
      before={
        <Press accessibilityLabel={`${i('国家或地区')} +${model.region}`} onPress={onRegionPress} style={styles.region}>
          <Text style={styles.code}>+{model.region}</Text>
          <Icon name="down" size={16} color={Color.textGray} />
          <View style={styles.end} />
        </Press>
      }
    />
  ),
)

const styles = StyleSheet.create({
  region: { minHeight: 44, minWidth: 44, flexDirection: 'row', alignItems: 'center', gap: 4 },
  code: { ...Font.font17, color: Color.textDark },
  end: { width: 1, height: 20, marginHorizontal: 12, backgroundColor: Color.line },
})
