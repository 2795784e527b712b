import { StyleSheet, Text, View } from 'react-native'
import { DialogButtons } from '#/components/DialogButtons/DialogButtons'
import { i } from '#/core/ServiceHub'
import { Color, Font } from '#/core/theme'

const words = {
  japanese: ['メッセージ', '入力内容を破棄しますか？', 'いいえ', 'はい'],
  chinese: ['提示', '确定放弃修改吗？', '取消', '确定'],
} as const

interface Props {
  language: keyof typeof words
  onKeep: () => void
  onDiscard: () => void
}

/** Discard prompt within a sheet: iPhones cannot show another dialog above it. */
export const Discard = ({ language, onKeep, onDiscard }: Props) => {
  const [title, question, no, yes] = words[language]
  return (
    <View accessibilityRole="alert" style={styles.card} testID="discard">
      <View style={styles.words}>
        <Text style={styles.title}>{i(title)}</Text>
        <Text style={styles.text}>{i(question)}</Text>
      </View>
      <DialogButtons
        actions={[
          { text: i(no), onPress: onKeep },
          { text: i(yes), onPress: onDiscard },
        ]}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  card: {
    width: '80%',
    maxWidth: 360,
    margin: 'auto',
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: Color.white,
  },
  words: { padding: 20, gap: 10 },
  title: { ...Font.font17, ...Font.fontBold, textAlign: 'center', color: Color.textDark },
  text: { ...Font.font15, textAlign: 'center', color: Color.text },
})
