import { StyleSheet, View } from 'react-native'
import { Icon } from '#/components/Icon/Icon'
import { StatusBarBackground } from '#/components/KivoHeader/StatusBarBackground'
import { Press } from '#/components/Press/Press'
import { i } from '#/core/ServiceHub'
import { Color } from '#/core/theme'
import { getWechatService } from '#/core/tool'

/** Bar above the tab 个人 with the customer service. */
export const ServiceBar = () => (
  <>
    <StatusBarBackground color={Color.primaryLight} />
    <View style={styles.bar}>
      <Press accessibilityLabel={i('客服')} onPress={getWechatService} style={styles.service}>
        <Icon name="service" size={24} color={Color.text} />
      </Press>
    </View>
  </>
)

const styles = StyleSheet.create({
  bar: { alignItems: 'flex-end', backgroundColor: Color.primaryLight },
  service: { width: 56, height: 44, alignItems: 'center', justifyContent: 'center' },
})
