import { StyleSheet, Text, View } from 'react-native'
import { Icon, type IconName } from '#/components/Icon/Icon'
import { Press } from '#/components/Press/Press'
import { i } from '#/core/ServiceHub'
import { Color, Font } from '#/core/theme'

const reviews: { [status: string]: { text: string; color: string } | undefined } = {
  '2': { text: '审核中', color: Color.orange },
  '4': { text: '审核未通过', color: Color.red },
  '101': { text: '审核未通过', color: Color.red },
}

/** Review status of a resume, beside its owner's name. */
export const ProfileStatus = ({ status = '' }: { status?: string }) => {
  const review = reviews[status]
  return review ? <Text style={[styles.status, { backgroundColor: review.color }]}>{i(review.text)}</Text> : null
}

interface NumberProps {
  number?: number | string
  desc?: string
  onPress?: () => void
}

/** A figure that opens the list behind it. */
export const ProfileNumber = ({ number = '–', desc = '', onPress }: NumberProps) =>
  desc ? (
    <Press accessibilityLabel={`${number} ${desc}`} onPress={() => onPress?.()} style={styles.number}>
      <Text style={styles.count}>{number}</Text>
      <Text style={styles.caption}>{desc}</Text>
    </Press>
  ) : null

interface ResumeProps {
  title: string
  desc: string
  icon: IconName
  kind?: 'left' | 'right'
  onPress?: () => void
}

const looks = {
  left: { backgroundColor: '#FDEFD4', color: '#7D582B' },
  right: { backgroundColor: '#DFEFFE', color: '#3F5467' },
}

/** Button that opens one of the seeker's resumes. */
export const ProfileResume = ({ title, desc, icon, kind = 'left', onPress }: ResumeProps) => {
  const { backgroundColor, color } = looks[kind]
  return (
    <Press onPress={() => onPress?.()} style={[styles.resume, { backgroundColor }]}>
      <View style={styles.words}>
        <Text style={[styles.title, { color }]}>{title}</Text>
        <Text style={[styles.desc, { color }]}>{desc}</Text>
      </View>
      <Icon name={icon} size={30} color={color} />
    </Press>
  )
}

const styles = StyleSheet.create({
  status: {
    ...Font.font10,
    paddingHorizontal: 6,
    paddingVertical: 1,
    borderRadius: 9,
    overflow: 'hidden',
    color: Color.white,
  },
  number: { flex: 1, alignItems: 'center', gap: 2, paddingVertical: 6 },
  count: { ...Font.font20, ...Font.fontBold, color: Color.textDark },
  caption: { ...Font.font12, color: '#949494' },
  resume: { flex: 1, flexDirection: 'row', alignItems: 'center', padding: 12, borderRadius: 4 },
  words: { flex: 1 },
  title: { ...Font.font16, ...Font.fontBold },
  desc: Font.font12,
})
