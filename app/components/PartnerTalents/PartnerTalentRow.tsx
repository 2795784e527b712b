import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'
import { IconCompanyIdentification } from '#/components/IconCompanyIdentification/IconCompanyIdentification'
import { Portrait } from '#/components/Portrait/Portrait'
import { Press } from '#/components/Press/Press'
import { TalentFace } from '#/components/TalentFace/TalentFace'
import { Color, Font } from '#/core/theme'
import type { PartnerTalent } from './partnerTalent'

interface Props {
  /** The owner is optional if the whole list has the same one. */
  talent: Omit<PartnerTalent, 'owner'> & { owner?: PartnerTalent['owner']; idNumber?: string }
  /** Content before the name. */
  mark?: ReactNode
  /** Red text at the bottom. */
  note?: string
  onPress: () => void
}

const Owner = ({ owner }: Pick<PartnerTalent, 'owner'>) => (
  <View style={styles.owner}>
    <Portrait id={owner.avatar} size={30} />
    <Text numberOfLines={1} style={styles.words}>
      {owner.words}
    </Text>
    {owner.isCertified && <IconCompanyIdentification />}
  </View>
)

/** Row of an engineer whom another company offers. */
export const PartnerTalentRow = ({ talent, mark, note, onPress }: Props) => (
  <Press onPress={onPress} style={styles.row}>
    <TalentFace talent={talent} mark={mark} />
    {talent.owner && <Owner owner={talent.owner} />}
    {note && (
      <Text numberOfLines={1} style={styles.note}>
        {note}
      </Text>
    )}
  </Press>
)

const styles = StyleSheet.create({
  row: {
    gap: 12,
    borderBottomWidth: 10,
    borderBottomColor: '#f6f6f6',
    paddingHorizontal: 16,
    paddingVertical: 14,
    backgroundColor: Color.white,
  },
  owner: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  note: { ...Font.font13, color: Color.red },
  words: { ...Font.font13, flexShrink: 1, color: Color.textLight },
})
