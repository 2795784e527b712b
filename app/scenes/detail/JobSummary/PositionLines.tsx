import { observer } from 'mobx-react-lite'
import { StyleSheet, Text, View } from 'react-native'
import { Icon, type IconName } from '#/components/Icon/Icon'
import { TitledLine } from '#/components/TitledLine/TitledLine'
import { i } from '#/core/ServiceHub'
import { Color, Font } from '#/core/theme'
import type { JobSummaryModel } from './JobSummaryModel'
import type { PositionInWords } from './positionWords'

interface Line {
  title: string
  text?: string | false
}
/** Several values under one title. */
interface Group {
  title: string
  icon: IconName
  lines: Line[]
}

const common = ({ persons, hireType, interviewTimes, recruitWay }: PositionInWords): Line[] => [
  { title: '募集人数', text: persons },
  { title: '雇佣形式', text: hireType },
  { title: '面谈回数', text: interviewTimes },
  { title: '应聘方法', text: recruitWay },
]
const ordinary = (data: PositionInWords): Line[] => [
  { title: '工作内容', text: data.jobContent },
  { title: '应聘资格', text: data.requirements },
  { title: '工作时间', text: data.worktime },
  ...common(data),
]
const ofEngineers = (data: PositionInWords): (Line | Group)[] => [
  { title: '案件名称', text: data.project },
  { title: '业务领域', text: data.projectArea },
  {
    title: '开发环境',
    icon: 'tools',
    lines: [
      { title: '语言', text: data.projectSpace.lang },
      { title: 'DB', text: data.projectSpace.db },
      { title: '工具', text: data.projectSpace.tool },
      { title: '框架', text: data.projectSpace.framework },
    ],
  },
  { title: '项目阶段', text: data.projectPhase },
  { title: '项目期间', text: data.projectTime },
  {
    title: '语言要求',
    icon: 'language',
    lines: [
      { title: '日语', text: data.language.japanese },
      { title: '英语', text: data.language.english },
    ],
  },
  ...common(data),
]

/** The city, and the name of the station when it is loaded. */
const placeOf = ({ data, tables, resultData }: JobSummaryModel) =>
  data?.station ? `${data.city}·${data.station}` : !tables && resultData?.station && data?.city

const linesOf = (model: JobSummaryModel): (Line | Group)[] => {
  const { data, skills, holidays, welfares } = model
  return data
    ? [
        { title: '职位类型', text: data.positionType },
        ...(data.isIT ? ofEngineers(data) : ordinary(data)),
        { title: '附近车站', text: placeOf(model) },
        { title: '经验要求', text: data.experience },
        { title: '语言要求', text: data.japanese && data.english && `日语${data.japanese} 英语${data.english}` },
        { title: '工作制度', text: data.workSystem },
        { title: '技能要求', text: skills.join('、') },
        { title: '休日休假', text: holidays.join('、') },
        { title: '福利厚生', text: welfares.join('、') },
        { title: '  其     他  ', text: data.other },
      ]
    : []
}

const isSaid = ({ text }: Line) => !!text && !!text.trim()

const GroupedLine = ({ icon, title, lines }: Group) => (
  <View style={styles.group}>
    <View style={styles.head}>
      <Icon name={icon} size={16} color={Color.primary} />
      <Text accessibilityRole="header" style={styles.title}>
        {i(title)}
      </Text>
    </View>
    {lines.filter(isSaid).map(line => (
      <Text key={line.title} style={styles.text}>{`${i(line.title)}:${line.text}`}</Text>
    ))}
  </View>
)

/** All fields of a position, as titled lines. */
export const PositionLines = observer(({ model }: { model: JobSummaryModel }) => {
  const said = linesOf(model).filter(line => ('lines' in line ? line.lines.some(isSaid) : isSaid(line)))
  let plain = 0
  return said.map(line =>
    'lines' in line ? (
      <GroupedLine key={line.icon} {...line} />
    ) : (
      <TitledLine key={line.title} title={i(line.title)} shaded={plain++ % 2 === 1}>
        {line.text}
      </TitledLine>
    ),
  )
})

const styles = StyleSheet.create({
  group: { paddingHorizontal: 20, paddingVertical: 10, gap: 4 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  title: { ...Font.font14, color: Color.textGray },
  text: { ...Font.font14, color: Color.textDark },
})
