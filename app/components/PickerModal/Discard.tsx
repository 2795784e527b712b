import { StyleSheet, Text, View } from 'react-native'
import { DialogButtons } from '#/components/DialogButtons/DialogButtons'
import { i } from '#/core/ServiceHub'
import { Color, Font } from '#/core/theme'

/** Asked before a change is thrown away; it belongs to the sheet, over which no other dialog can stand on an iPhone. */
export const Discard = ({ onKeep, onDiscard }: { onKeep: () => void; onDiscard: () => void }) => (
  <View accessibilityRole="alert" style={styles.card} testID="discard">
    <View style={styles.words}>
      <Text style={styles.title}>{i('メッセージ')}</Text>
      <Text style={styles.text}>{i('入力内容を破棄しますか？')}</Text>
    </View>
    <DialogButtons
      actions={[
        { text: i('いいえ'), onPress: onKeep },
        { text: i('はい'), onPress: onDiscard },
      ]}
    />
  </View>
)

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
