import { StyleSheet, Text, View } from 'react-native'
import { NumberedTexts } from '#/components/TitledLine/TitledLine'
import { Color, Font } from '#/core/theme'

interface Props {
  title: string
  content?: string
  /** Room for the title, so that the contents of several lines stand below each other; large letters may need more. */
  width?: number
}

/** "【title】 content"; long contents wrap beside the title. Nothing without a content. */
export const BasicInfoRow = ({ title, content, width = 84 }: Props) =>
  title && content ? (
    <View style={styles.row}>
      <Text style={[styles.title, { minWidth: width }]}>{`【${title}】`}</Text>
      <Text style={styles.content}>{content}</Text>
    </View>
  ) : null

/** What engineers say for themselves, point by point. */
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
