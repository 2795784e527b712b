import { StyleSheet, Text, View } from 'react-native'
import { IconCompanyIdentification } from '#/components/IconCompanyIdentification/IconCompanyIdentification'
import { Portrait } from '#/components/Portrait/Portrait'
import { Press } from '#/components/Press/Press'
import { TalentFace } from '#/components/TalentFace/TalentFace'
import { Color, Font } from '#/core/theme'
import type { PartnerTalent } from './partnerTalent'

interface Props {
  talent: PartnerTalent
  onPress: () => void
}

/** An engineer in a list of what other companies offer. */
export const PartnerTalentRow = ({ talent, onPress }: Props) => (
  <Press onPress={onPress} style={styles.row}>
    <TalentFace talent={talent} />
    <View style={styles.owner}>
      <Portrait id={talent.owner.avatar} size={30} />
      <Text numberOfLines={1} style={styles.words}>
        {talent.owner.words}
      </Text>
      {talent.owner.isCertified && <IconCompanyIdentification />}
    </View>
  </Press>
)

const styles = StyleSheet.create({
  row: { gap: 12, marginBottom: 10, paddingHorizontal: 16, paddingVertical: 14, backgroundColor: Color.white },
  owner: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  words: { ...Font.font13, flexShrink: 1, color: Color.textLight },
})
