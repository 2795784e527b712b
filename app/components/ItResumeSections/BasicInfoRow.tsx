import { StyleSheet, Text, View } from 'react-native'
import { Color, Font, fontScale } from '#/core/theme'

interface Props {
  title: string
  content?: string
  /** Of the title, so that the contents of several lines stand below each other. */
  width?: number
}

/** "【title】 content"; long contents wrap beside the title. Nothing without a content. */
export const BasicInfoRow = ({ title, content, width = 84 }: Props) =>
  title && content ? (
    <View style={styles.row}>
      <Text style={[styles.title, { width }]}>{`【${title}】`}</Text>
      <Text style={styles.content}>{content}</Text>
    </View>
  ) : null

/** What engineers say for themselves, point by point. */
export const PersonPr = ({ title, texts }: { title: string; texts: readonly string[] }) =>
  texts.length ? (
    <View style={styles.points}>
      <Text style={styles.title}>{`【${title}】`}</Text>
      {texts.map((text, at) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a point is its number
        <View key={at} style={styles.point}>
          <Text style={styles.number}>{at + 1}</Text>
          <Text style={styles.content}>{text}</Text>
        </View>
      ))}
    </View>
  ) : null

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start' },
  title: { ...Font.font13, color: Color.textGray },
  content: { ...Font.font13, flex: 1, color: Color.text },
  points: { gap: 6 },
  point: { flexDirection: 'row', alignItems: 'flex-start', gap: 8, paddingLeft: 6 },
  number: {
    ...Font.font11,
    width: 18,
    lineHeight: fontScale(18),
    borderRadius: 9,
    overflow: 'hidden',
    textAlign: 'center',
    color: Color.white,
    backgroundColor: Color.primary,
  },
})
