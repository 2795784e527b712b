import { StyleSheet, Text } from 'react-native'
import { Color, Font, fontScale } from '#/core/theme'
import { BasicInfoOptions } from '#/data/BasicInfoOptions'
import { CodeDictionary } from '#/data/CodeDictionary'

const Badge = ({ text }: { text: string }) => <Text style={styles.badge}>{text}</Text>

const visas = new Set<string | undefined>(BasicInfoOptions.passportTypeUseData.map(({ key }) => key))
/** True for every known visa type except "other", and for Japanese citizens. */
export const hasVisa = (visaType?: string) => visas.has(visaType)

/** Badge of an engineer with a visa. */
export const VisaBadge = ({ visaType }: { visaType?: string }) => (hasVisa(visaType) ? <Badge text="有签证" /> : null)

/** Badge of an engineer with a degree from junior college up. */
export const DegreeBadge = ({ degreeType = '' }: { degreeType?: string }) =>
  ['0004', '0005', '0006', '0007'].includes(degreeType) ? (
    <Badge text={CodeDictionary['4003'].text(degreeType)} />
  ) : null

const styles = StyleSheet.create({
  badge: {
    ...Font.font11,
    lineHeight: fontScale(20),
    marginLeft: 10,
    flexShrink: 0,
    paddingHorizontal: 7,
    borderRadius: 10,
    overflow: 'hidden',
    color: Color.orange,
    backgroundColor: Color.orangeLight,
  },
})
