import { StyleSheet, Text } from 'react-native'
import { i } from '#/core/ServiceHub'
import { Color, Font } from '#/core/theme'
import { legalPages } from '#/core/tool'

/** The rules to which whoever publishes agrees. */
export const RuleText = () => (
  <Text style={styles.text}>
    {i('发布职位即表示同意遵守')}
    <Text accessibilityRole="link" onPress={() => legalPages.show('license_cn')} style={styles.link}>
      {i('《Kivo职位信息发布规则》')}
    </Text>
    {i('，如违反规则将可能导致您的账号被锁定。')}
  </Text>
)

const styles = StyleSheet.create({
  text: { ...Font.font12, paddingHorizontal: 20, paddingVertical: 14, color: Color.textGray },
  link: { color: Color.primary },
})
