import { StyleSheet, Text, View } from 'react-native'
import { Icon } from '#/components/Icon/Icon'
import { Press } from '#/components/Press/Press'
import { i } from '#/core/ServiceHub'
import { Color, Font } from '#/core/theme'

interface Props {
  title: string
  /** Button to add an entry or edit the section. */
  icon?: 'add' | 'edit'
  disabled?: boolean
  onPress?: () => void
}

export const ResumeSectionTitle = ({ title, icon = 'add', disabled = false, onPress }: Props) =>
  onPress ? (
    <Press
      accessibilityLabel={`${i(icon === 'add' ? '添加' : '编辑')}${title}`}
      disabled={disabled}
      onPress={() => onPress()}
      style={styles.line}
    >
      <Text style={styles.title}>{title}</Text>
      <View style={disabled && styles.disabled}>
        <Icon name={icon} size={24} color={Color.primary} />
      </View>
    </Press>
  ) : (
    <View style={styles.line}>
      <Text accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
    </View>
  )

const styles = StyleSheet.create({
  line: { minHeight: 40, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  title: { ...Font.font18, ...Font.fontBold, color: Color.textDark },
  disabled: { opacity: 0.5 },
})
