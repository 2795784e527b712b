import { Pressable, StyleSheet, Text, View } from 'react-native'
import { router } from '#/core/router/router'
import { Color, Font } from '#/core/theme'

/** Stands where a screen is still to come. */
export const PendingScreen = ({ scene }: { scene: string }) => (
  <View style={styles.page}>
    <Text style={styles.name}>{scene}</Text>
    <Text style={styles.words}>此页面正在准备中</Text>
    <Pressable accessibilityRole="button" onPress={() => leave()} style={styles.back}>
      <Text style={styles.backText}>返回</Text>
    </Pressable>
  </View>
)

const leave = () => (router.routes().length > 1 ? router.back() : router.reset('main'))

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 12, backgroundColor: Color.white },
  name: { ...Font.font18, color: Color.textDark },
  words: { ...Font.font14, color: Color.textGray },
  back: { minHeight: 44, paddingHorizontal: 30, justifyContent: 'center' },
  backText: { ...Font.font16, color: Color.primary },
})
