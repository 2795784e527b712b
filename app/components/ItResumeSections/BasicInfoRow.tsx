import { StyleSheet, Text, View } from 'react-native'
import { NumberedTexts } from '#/components/TitledLine/TitledLine'
import { Color, Font } from '#/core/theme'

interface Props {
  title: string
  content?: string
  /** Width of the title, which aligns the texts of several lines; grows with large fonts. */
  width?: number
}

/** "【title】 content"; long texts wrap beside the title. Hidden without content. */
export const BasicInfoRow = ({ title, content, width = 84 }: Props) =>
  title && content ? (
    <View style={styles.row}>
      <Text style={[styles.title, { minWidth: width }]}>{`【${title}】`}</Text>
      <Text style={styles.content}>{content}</Text>
    </View>
  ) : null

/** An engineer's self-introduction, as a list. */
export const PersonPr = ({ title, texts }: { title: string; texts: readonly string[] }) =>
  texts.length ? (
    <View style={styles.points}>
      <Text style={styles.title}>{`【${title}】`}</Text>
      <NumberedTexts texts={texts} />
    </View>
  ) : null

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start' },
  title: { ...Font.font13, color: Color.textGray },
  content: { ...Font.font13, flex: 1, color: Color.text },
  points: { gap: 6 },
})
