import { StyleSheet, Text, View } from 'react-native'
import { Icon } from '#/components/Icon/Icon'
import { Press } from '#/components/Press/Press'
import { i } from '#/core/ServiceHub'
import type { Sex } from '#/core/storage/records/UserRegisterData'
import { Color, Font } from '#/core/theme'
import { BasicInfoOptions } from '#/data/BasicInfoOptions'

const looks = {
  M: { text: '我是男生', icon: 'man', color: Color.CRegister.blue2 },
  F: { text: '我是女生', icon: 'woman', color: Color.red },
} as const

export const CRegisterSexSelect = ({ selected, onPress }: { selected?: Sex; onPress: (sex: Sex) => void }) => (
  <View style={styles.row} accessibilityRole="radiogroup">
    {BasicInfoOptions.sexData.map(sex => {
      const { text, icon, color } = looks[sex.key]
      const isSelected = sex.key === selected?.key
      return (
        <Press
          key={sex.key}
          accessibilityRole="radio"
          aria-checked={isSelected}
          onPress={() => onPress(sex)}
          style={[styles.button, isSelected ? { borderColor: color } : styles.other]}
        >
          <Icon name={icon} size={22} color={color} />
          <Text style={styles.text}>{i(text)}</Text>
        </Press>
      )
    })}
  </View>
)

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 12 },
  button: {
    flex: 1,
    height: 50,
    flexDirection: 'row',
    gap: 8,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 4,
    borderColor: Color.disabledText,
  },
  other: { opacity: 0.5 },
  text: { ...Font.font16, color: Color.CRegister.text },
})
