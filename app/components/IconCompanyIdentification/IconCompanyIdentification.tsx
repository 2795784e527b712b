import { StyleSheet, View } from 'react-native'
import { Icon } from '#/components/Icon/Icon'
import { i } from '#/core/ServiceHub'
import { Color } from '#/core/theme'

/** Mark behind the name of a certified company. */
export const IconCompanyIdentification = () => (
  <View accessible accessibilityRole="image" style={styles.mark} accessibilityLabel={i('已认证')}>
    <Icon name="verified" size={16} color={Color.orange} filled />
  </View>
)

const styles = StyleSheet.create({
  mark: { marginLeft: 3, marginRight: 3, top: 0.5, alignSelf: 'center' },
})
