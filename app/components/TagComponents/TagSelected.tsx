import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Styles } from '#/core/theme'
import { type ChosenTags, TagChips } from './TagChips'

/** Selected tags, wrapped to several lines. */
export const TagSelected = <Entry extends object>({
  viewStyle,
  ...tags
}: ChosenTags<Entry> & { viewStyle?: StyleProp<ViewStyle> }) => (
  <View style={[styles.line, viewStyle]}>
    <TagChips {...tags} />
  </View>
)

const styles = StyleSheet.create({
  line: { ...Styles.line, flexDirection: 'row', flexWrap: 'wrap', gap: 8, paddingVertical: 10 },
})
