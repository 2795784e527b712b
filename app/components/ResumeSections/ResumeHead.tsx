import { StyleSheet, Text, View } from 'react-native'
import { Icon } from '#/components/Icon/Icon'
import { Portrait } from '#/components/Portrait/Portrait'
import { Press } from '#/components/Press/Press'
import { i } from '#/core/ServiceHub'
import { Color, Font } from '#/core/theme'

interface Props {
  name?: string
  /** File id of the picture. */
  avatar?: string
  facts: string
  onPress: () => void
}

/** Name and picture of a resume's owner; a press edits them. */
export const ResumeHead = ({ name = '', avatar, facts, onPress }: Props) => (
  <Press
    accessibilityLabel={[name, facts, i('编辑')].filter(Boolean).join(' ')}
    onPress={onPress}
    style={styles.person}
  >
    <View style={styles.words}>
      <View style={styles.line}>
        <Text numberOfLines={1} style={styles.name}>
          {name}
        </Text>
        {name ? <Icon name="edit" size={18} color={Color.textGray} /> : null}
      </View>
      <Text style={styles.facts}>{facts}</Text>
    </View>
    <Portrait id={avatar} size={56} />
  </Press>
)

const styles = StyleSheet.create({
  person: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    padding: 20,
    borderBottomWidth: 8,
    borderColor: Color.lineDark,
  },
  words: { flex: 1, gap: 4 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { ...Font.font22, ...Font.fontBold, flexShrink: 1, color: Color.textDark },
  facts: { ...Font.font14, color: Color.textGray },
})
