import { StyleSheet, Text, View } from 'react-native'
import { i } from '#/core/ServiceHub'
import { Color, Font } from '#/core/theme'
import { ListEmptyIcon } from './ListEmptyIcon'

/** Empty state: a picture with a text. */
export const EmptyState = ({ words = i('暂无内容') }: { words?: string }) => (
  <View style={styles.empty}>
    <ListEmptyIcon />
    <Text style={styles.nothing}>{words}</Text>
  </View>
)

const styles = StyleSheet.create({
  empty: { alignItems: 'center', gap: 12, marginTop: 80 },
  nothing: { ...Font.font14, color: Color.textGray },
})
