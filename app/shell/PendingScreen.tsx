import { StyleSheet, Text, View } from 'react-native'
import { ScreenHeader } from '#/components/KivoHeader/ScreenHeader'
import { Picture } from '#/components/Picture/Picture'
import { Color, Font } from '#/core/theme'

/** Stands where a screen is still to come. From a tab the other tabs lead on. */
export const PendingScreen = ({ isTab }: { isTab: boolean }) => (
  <View style={styles.page}>
    {!isTab && <ScreenHeader />}
    <View style={styles.body}>
      <Picture name="icon_empty" width={160} />
      <Text style={styles.words}>此页面正在准备中</Text>
    </View>
  </View>
)

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Color.white },
  body: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, paddingBottom: 80 },
  words: { ...Font.font15, color: Color.textGray },
})
