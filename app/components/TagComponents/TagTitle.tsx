import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native'
import { i } from '#/core/ServiceHub'
import { Color, Font } from '#/core/theme'

interface Props {
  isShowLeft?: boolean
  selectedLength?: number
  dataLength?: number
  viewStyle?: StyleProp<ViewStyle>
}

/** Number of selected tags and the maximum. */
export const TagTitle = ({ isShowLeft = false, selectedLength = 0, dataLength = 15, viewStyle }: Props) => (
  <View style={[styles.line, viewStyle]}>
    <Text style={styles.title}>{isShowLeft && i('告诉我你的技能吧')}</Text>
    <Text style={styles.badge}>
      <Text style={styles.count}>{selectedLength}</Text>/{dataLength}
    </Text>
  </View>
)

const styles = StyleSheet.create({
  line: { height: 24, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  title: { ...Font.font16, ...Font.fontBold, color: Color.textDark },
  badge: {
    ...Font.font12,
    paddingHorizontal: 8,
    borderRadius: 4,
    overflow: 'hidden',
    color: Color.CRegister.yellow,
    backgroundColor: Color.CRegister.yellowLight,
  },
  count: { color: Color.primary },
})
