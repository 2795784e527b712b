import { StyleSheet, Text, View } from 'react-native'
import { Icon, type IconName } from '#/components/Icon/Icon'
import { FactLine } from '#/components/JobhuntListItems/FactLine'
import { Portrait } from '#/components/Portrait/Portrait'
import { Press } from '#/components/Press/Press'
import { WorksTag } from '#/components/WorksTag/WorksTag'
import { i } from '#/core/ServiceHub'
import { Color, Font } from '#/core/theme'

/** Texts for the card of a job seeker; all are optional. */
export interface CandidateWords {
  name?: string
  isActive?: boolean
  age?: number
  maxDegreeDesc?: string
  yearsInJapan?: number | string
  hasVisaType?: boolean
  salary?: string
  vantage?: string
  education?: { school?: string; degreeDesc?: string; major?: string }[]
  firstJobDesc?: string
  jpLanguage?: string
  enLanguage?: string
  avatar?: string
  sex?: string
  reviewResumeStatus?: string
  lineDescList?: { lineDesc?: string; lineGroupList?: { value: string }[] }
}

export const JobhuntUserConfig = { type: { employee: 'employee', arbeit: 'arbeit' } } as const

interface Props {
  data?: CandidateWords
  type?: 'employee' | 'arbeit'
  onPress?: () => void
}

const factsOf = ({ age = 0, maxDegreeDesc, yearsInJapan, hasVisaType, salary }: CandidateWords) =>
  [
    age > 0 && age + i('岁'),
    maxDegreeDesc,
    Number(yearsInJapan) > 0 && i('来日') + yearsInJapan + i('年'),
    hasVisaType && i('有签证'),
    salary,
  ].flatMap(fact => fact || [])

/** The last line, which depends on the list; by default the first school. */
const lastLine = (type: Props['type'], { vantage, lineDescList, education, reviewResumeStatus }: CandidateWords) => {
  if (type === 'employee' && vantage) return { icon: 'strength', text: vantage } as const
  const { lineDesc, lineGroupList = [] } = lineDescList ?? {}
  if (type === 'arbeit' && lineDesc) {
    const stations = lineGroupList.map(({ value }) => value).join('·')
    return { icon: 'train', text: [lineDesc, stations].filter(Boolean).join(': ') } as const
  }
  const [first] = education ?? []
  if (!first || (reviewResumeStatus === '5' && !(first.school && first.major))) return undefined
  return { icon: 'education', text: [first.school, first.degreeDesc].filter(Boolean).join('·') } as const
}

const Line = ({ icon, text }: { icon: IconName; text: string }) => (
  <View style={styles.line}>
    <Icon name={icon} size={14} color={Color.textGray} />
    <Text style={styles.last} numberOfLines={1}>
      {text}
    </Text>
  </View>
)

/** Card of a job seeker in a recruiter's list. */
export const JobhuntUser = ({ data = {}, type = 'employee', onPress }: Props) => {
  const { name, isActive, firstJobDesc, jpLanguage, enLanguage, avatar, sex } = data
  const last = lastLine(type, data)
  return (
    <Press style={styles.card} onPress={onPress}>
      <View style={styles.person}>
        <View style={styles.words}>
          <View style={styles.line}>
            <Text style={styles.name} numberOfLines={1}>
              {name}
            </Text>
            {isActive && <Text style={styles.active}>{i('刚刚活跃')}</Text>}
          </View>
          <FactLine facts={factsOf(data)} room={6} color={Color.disabledText} style={styles.fact} />
          <WorksTag data={[firstJobDesc, jpLanguage, enLanguage]} />
        </View>
        <Portrait id={avatar} sex={sex === 'M' ? 'M' : 'F'} />
      </View>
      {last && <Line {...last} />}
    </Press>
  )
}

const styles = StyleSheet.create({
  card: {
    minHeight: 139,
    marginHorizontal: 6,
    marginBottom: 6,
    padding: 15,
    borderRadius: 6,
    backgroundColor: Color.white,
    justifyContent: 'space-between',
    gap: 6,
  },
  person: { flexDirection: 'row', gap: 12 },
  words: { flex: 1, gap: 6 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  name: { ...Font.font18, color: Color.textDark, flexShrink: 1 },
  active: {
    ...Font.font10,
    flexShrink: 0,
    marginLeft: 5,
    paddingHorizontal: 6,
    borderRadius: 2,
    color: Color.primary,
    backgroundColor: Color.primaryLight,
  },
  fact: { ...Font.font12, color: Color.textLight },
  last: { ...Font.font12, color: Color.textGray, flex: 1 },
})
