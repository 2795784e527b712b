import { Observer } from 'mobx-react-lite'
import { useState } from 'react'
import { ScrollView, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native'
import { Icon } from '#/components/Icon/Icon'
import { Press } from '#/components/Press/Press'
import { Color, Font, Styles } from '#/core/theme'
import { type ChosenTags, TagChips } from './TagChips'

interface Props<Entry extends object> extends ChosenTags<Entry> {
  /** Maximum, shown behind the number of selected tags; null hides it. */
  dataLength?: number | null
  viewStyle?: StyleProp<ViewStyle>
}

/**
 * Selected tags beside their number: on one line, or expanded. Either way its height stays the same when tags are
 * selected, so that those below do not move under the finger.
 */
export const TagSelectedV2 = <Entry extends object>({ dataLength = 15, viewStyle, ...tags }: Props<Entry>) => {
  const [isOpen, setOpen] = useState(false)
  const [room, setRoom] = useState<number>()
  const toggle = () => {
    setOpen(!isOpen)
    setRoom(undefined)
  }
  return (
    <View style={[styles.strip, viewStyle]}>
      <Press aria-expanded={isOpen} onPress={toggle} style={styles.header}>
        <Text style={styles.all}>全部</Text>
        <Observer>{() => <Text style={styles.count}>{tags.data?.length ?? 0}</Text>}</Observer>
        {dataLength !== null && <Text style={styles.most}>/{dataLength}</Text>}
        <Icon name={isOpen ? 'up' : 'down'} size={16} color={Color.textGray} style={styles.arrow} />
      </Press>
      {isOpen ? (
        <ScrollView
          onLayout={({ nativeEvent }) => setRoom(nativeEvent.layout.height)}
          style={[styles.unfolded, { height: room }]}
          contentContainerStyle={styles.lines}
        >
          <TagChips {...tags} />
        </ScrollView>
      ) : (
        <View style={styles.line}>
          <TagChips {...tags} />
        </View>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  strip: { ...Styles.line, flexDirection: 'row', gap: 12, backgroundColor: Color.white },
  header: { height: 48, flexDirection: 'row', alignItems: 'center' },
  all: { ...Font.font14, color: Color.textDark, marginRight: 6 },
  count: { ...Font.font14, color: Color.primary },
  most: { ...Font.font14, color: Color.textGray },
  arrow: { marginLeft: 4 },
  line: { flex: 1, height: 32, marginVertical: 8, flexDirection: 'row', gap: 8, overflow: 'hidden' },
  unfolded: { flex: 1, minHeight: 48 },
  lines: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, paddingVertical: 8 },
})
