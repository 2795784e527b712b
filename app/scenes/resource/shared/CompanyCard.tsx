import { StyleSheet, Text, View } from 'react-native'
import { CacheImage } from '#/components/CacheImage/CacheImage'
import { IconCompanyIdentification } from '#/components/IconCompanyIdentification/IconCompanyIdentification'
import { Color, Font } from '#/core/theme'

interface Props {
  /** File id of the company's logo. */
  logo?: string
  name?: string
  /** Title and company. */
  words?: string
  certified: boolean
}

/** A recruiter of another company, above a list of what they offer. */
export const CompanyCard = ({ logo, name, words, certified }: Props) => (
  <View style={styles.card}>
    <CacheImage id={logo} style={styles.logo} />
    <View style={styles.texts}>
      <Text style={styles.name} numberOfLines={1}>
        {name}
      </Text>
      <View style={styles.line}>
        <Text style={styles.words} numberOfLines={1}>
          {words}
        </Text>
        {certified && <IconCompanyIdentification />}
      </View>
    </View>
  </View>
)

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    paddingHorizontal: 20,
    paddingVertical: 14,
    backgroundColor: Color.white,
    borderBottomWidth: 10,
    borderBottomColor: '#f6f6f6',
  },
  logo: { width: 70, height: 70, borderRadius: 5 },
  texts: { flex: 1, gap: 4 },
  line: { flexDirection: 'row', alignItems: 'center' },
  name: { ...Font.font18, ...Font.fontBold, color: Color.textDark },
  words: { ...Font.font14, color: Color.textLight, flexShrink: 1 },
})
