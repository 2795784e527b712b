import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native'
import { Icon } from '#/components/Icon/Icon'
import { Press } from '#/components/Press/Press'
import { i } from '#/core/ServiceHub'
import { Color, Font, fontScaleV2 } from '#/core/theme'

/** Layouts of the bar. */
export const ReviewResumeErrorConfig = {
  css: {
    borderRadius1: { borderBottomLeftRadius: 8, borderBottomRightRadius: 8 },
    borderRadius2: { borderRadius: 10 },
    h68: { minHeight: 68 },
    h75: { minHeight: 75 },
    h84: { minHeight: 84 },
    view1: { marginHorizontal: 1, marginBottom: 1, paddingHorizontal: 12, paddingVertical: 10 },
    view2: { paddingHorizontal: 16, paddingVertical: 14 },
  },
} as const

interface Props {
  title?: string
  onPress?: () => void
}

const TITLE = '在线简历内容不符合平台规范'

const Bar = ({
  style,
  onPress,
  children,
}: {
  style: StyleProp<ViewStyle>
  onPress?: () => void
  children: ReactNode
}) => (
  <View style={[styles.bar, style]}>
    <View style={styles.sign}>
      <Icon name="warning" size={16} filled color={Color.red} />
    </View>
    <View style={styles.words}>{children}</View>
    <Press onPress={onPress} style={styles.target}>
      <View style={styles.pill}>
        <Text style={styles.mend}>{i('修改')}</Text>
      </View>
    </Press>
  </View>
)

interface BarProps extends Props {
  content?: string
  cssConfig?: { height: StyleProp<ViewStyle>; borderRadius: StyleProp<ViewStyle>; view: StyleProp<ViewStyle> }
}

const { h84, borderRadius2, view2 } = ReviewResumeErrorConfig.css

/** Notice that a resume failed its review, with a link to the part in question. */
export const ReviewResumeError = ({
  title = TITLE,
  content = '在重新上传之前，您的使用权限将被限制，如有异议，请联系客服',
  cssConfig: { height, borderRadius, view } = { height: h84, borderRadius: borderRadius2, view: view2 },
  onPress,
}: BarProps) => (
  <Bar style={[height, borderRadius, view]} onPress={onPress}>
    <Text numberOfLines={2} style={styles.title}>
      {title}
    </Text>
    <Text numberOfLines={4} style={styles.content}>
      {content}
    </Text>
  </Bar>
)

/** Notice of a failed review in one line. */
export const ReviewResumeErrorV2 = ({ title = TITLE, onPress }: Props) => (
  <Bar style={styles.line} onPress={onPress}>
    <Text numberOfLines={1} style={[styles.title, fontScaleV2(14), Font.fontBold]}>
      {title}
    </Text>
  </Bar>
)

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', backgroundColor: '#FFEFEF' },
  line: { height: 44, paddingHorizontal: 20 },
  sign: { width: 18, height: 18, alignItems: 'center', justifyContent: 'center' },
  words: { flex: 1, marginLeft: 4 },
  title: { ...Font.font14, ...Font.fontBold, color: Color.textDark },
  content: { ...Font.font12, color: '#8C8C8C' },
  target: { height: 40, justifyContent: 'center', marginLeft: 10 },
  pill: {
    width: 40,
    height: 20,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#FF4D4F',
  },
  mend: { ...Font.font10, color: Color.white },
})
