import { StyleSheet, Text, View } from 'react-native'
import { Portrait } from '#/components/Portrait/Portrait'
import { Press } from '#/components/Press/Press'
import { Color, Font } from '#/core/theme'
import type { Contact } from './contact'
import { RemoveButton } from './RemoveButton'

interface Props {
  contact: Contact
  onPress?: () => unknown
  onRemove: () => unknown
}

export const ContactRow = ({ contact, onPress, onRemove }: Props) => {
  const { name, avatar, companyName, position, facts } = contact
  const person = (
    <>
      <Portrait id={avatar} size={50} />
      <View style={styles.words}>
        <Text numberOfLines={1} style={styles.name}>
          {name}
        </Text>
        {companyName && (
          <Text numberOfLines={1} style={styles.text}>
            {[companyName, position].filter(Boolean).join('·')}
          </Text>
        )}
        {facts.length > 0 && <Text style={styles.text}>{facts.join(' | ')}</Text>}
      </View>
    </>
  )
  return (
    <View style={styles.row}>
      {onPress ? (
        <Press onPress={() => onPress()} style={styles.person}>
          {person}
        </Press>
      ) : (
        <View style={styles.person}>{person}</View>
      )}
      <RemoveButton of={name} onPress={onRemove} />
    </View>
  )
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingRight: 20,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: Color.line,
  },
  person: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12, paddingLeft: 20, paddingVertical: 12 },
  words: { flex: 1, gap: 2 },
  name: { ...Font.font16, color: Color.textDark },
  text: { ...Font.font13, color: Color.textGray },
})
