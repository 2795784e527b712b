import { StyleSheet, Text, View } from 'react-native'
import { Color, Font } from '#/core/theme'
import { i } from '#/data/I18n'
import { Pressable } from '#/platform/pressable'

/** Replaces all screens after a render error. */
export const RenderFailure = ({ retry }: { retry: () => void }) => (
  <View style={styles.failure}>
    <Text style={styles.words}>{i('页面显示出错了')}</Text>
    <Pressable accessibilityRole="button" onPress={retry} style={styles.button}>
      <Text style={styles.buttonText}>{i('重新加载')}</Text>
    </Pressable>
  </View>
)

const styles = StyleSheet.create({
  failure: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 20, backgroundColor: Color.white },
  words: { ...Font.font16, color: Color.text },
  button: { minHeight: 44, paddingHorizontal: 30, justifyContent: 'center' },
  buttonText: { ...Font.font16, color: Color.primary },
})
