import { StyleSheet, View } from 'react-native'
import { MoreButton } from '#/components/JobhuntListItems/MoreButton'
import type { ChoiceEntry } from '#/components/Picker/ChoiceEntry'
import { SwipeTab } from '#/components/SwipeTab/SwipeTab'
import { Color } from '#/core/theme'

interface Props<Entry extends ChoiceEntry<string>> {
  data: readonly Entry[]
  active?: string | null
  onPress: (entry: Entry) => void
  /** Opens the whole list; without it there is no button. */
  onMore?: () => void
  /** Label of the button; "更多" by default. */
  moreText?: string
}

/** Horizontal strip of the user's own entries; the list below follows the selected one. */
export const OwnStrip = <Entry extends ChoiceEntry<string>>({
  data,
  active,
  onPress,
  onMore,
  moreText,
}: Props<Entry>) => (
  <View style={styles.strip}>
    <SwipeTab data={data} active={active} onPress={onPress} style={styles.tabs} />
    {onMore && <MoreButton text={moreText} onPress={onMore} />}
  </View>
)

const styles = StyleSheet.create({
  strip: { flexDirection: 'row', backgroundColor: Color.white },
  tabs: { paddingLeft: 6 },
})
