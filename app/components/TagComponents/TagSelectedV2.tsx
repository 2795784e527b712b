import { Observer } from 'mobx-react-lite'
import { useState } from 'react'
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native'
import { Icon } from '#/components/Icon/Icon'
import { Press } from '#/components/Press/Press'
import { Color, Font, Styles } from '#/core/theme'
import { type ChosenTags, TagChips } from './TagChips'

interface Props<Entry extends object> extends ChosenTags<Entry> {
  /** The limit that it shows; null: none. */
  dataLength?: number | null
  viewStyle?: StyleProp<ViewStyle>
}

/** The chosen tags under a line that counts them: on one line, or unfolded on as many as they need. */
export const TagSelectedV2 = <Entry extends object>({ dataLength = 15, viewStyle, ...tags }: Props<Entry>) => {
  const [isOpen, setOpen] = useState(false)
  return (
    <View style={[styles.strip, viewStyle]}>
      <Press aria-expanded={isOpen} onPress={() => setOpen(!isOpen)} style={styles.header}>
        <Text style={styles.all}>全部</Text>
        <Observer>{() => <Text style={styles.count}>{tags.data?.length ?? 0}</Text>}</Observer>
        {dataLength !== null && <Text style={styles.most}>/{dataLength}</Text>}
        <Icon name={isOpen ? 'up' : 'down'} size={16} color={Color.textGray} style={styles.arrow} />
      </Press>
      <Observer>
        {() =>
          tags.data?.length ? (
            <View style={[styles.chips, isOpen && styles.open]}>
              <TagChips {...tags} />
            </View>
          ) : null
        }
      </Observer>
    </View>
  )
}

const styles = StyleSheet.create({
  strip: { ...Styles.line, backgroundColor: Color.white },
  header: { height: 40, flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start' },
  all: { ...Font.font14, color: Color.textDark, marginRight: 6 },
  count: { ...Font.font14, color: Color.primary },
  most: { ...Font.font14, color: Color.textGray },
  arrow: { marginLeft: 4 },
  chips: { height: 32, marginBottom: 10, flexDirection: 'row', gap: 8, overflow: 'hidden' },
  open: { height: 'auto', minHeight: 32, flexWrap: 'wrap' },
})
