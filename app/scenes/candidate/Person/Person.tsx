import { observer } from 'mobx-react-lite'
import { StyleSheet, Text, View } from 'react-native'
import { Button } from '#/components/Button/Button'
import { Icon } from '#/components/Icon/Icon'
import { Portrait } from '#/components/Portrait/Portrait'
import { Press } from '#/components/Press/Press'
import { WorksTag } from '#/components/WorksTag/WorksTag'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { Color, Font } from '#/core/theme'
import type { PersonParams } from '../scenes'
import { PersonAttachCard } from '../sections/PersonAttachCard'
import { UserEducation } from '../sections/UserEducation'
import { UserEntry, UserSection } from '../sections/UserSection'
import { CandidateFrame } from '../shared/CandidateFrame'
import { PersonModel } from './PersonModel'

interface ViewProps {
  model: PersonModel
}

const Head = observer(({ model }: ViewProps) => {
  const { item, shortName } = model
  const { position, company } = model.work()
  return (
    <>
      <View style={styles.line}>
        <View style={styles.who}>
          <Text style={styles.name}>{shortName}</Text>
          {company !== '' && (
            <View style={styles.fact}>
              <Icon name="position" size={15} color={Color.textGray} />
              <Text style={styles.text}>{`${position}・${company}`}</Text>
            </View>
          )}
        </View>
        <Portrait id={item.avatar} sex={item.sex} size={56} />
      </View>
      <View style={styles.facts}>
        <Icon name="japan" size={15} color={Color.textGray} />
        <Text style={styles.text}>{item.jp}</Text>
        <View style={styles.divider} />
        <Icon name="period" size={15} color={Color.textGray} />
        <Text style={styles.text}>{item.workExperience}</Text>
      </View>
    </>
  )
})

const Wishes = observer(({ model }: ViewProps) =>
  model.hope.length ? (
    <UserSection title={i('求职期望')}>
      {model.hope.map(({ id, hopePosition, hopePlace, hopeSalary, hopeIndustry, skills }) => (
        <View key={id} style={styles.entry}>
          <View style={styles.line}>
            <View style={[styles.facts, styles.who]}>
              <Text style={styles.strong}>{hopePosition}</Text>
              {hopePlace.length > 0 && <View style={styles.divider} />}
              <Text style={styles.text}>{hopePlace.join(',')}</Text>
            </View>
            <Text style={styles.salary}>{hopeSalary}</Text>
          </View>
          <Text style={styles.text}>{model.industryTitle + (hopeIndustry || i('不限'))}</Text>
          <WorksTag data={skills} />
        </View>
      ))}
    </UserSection>
  ) : null,
)

const Jobs = observer(({ model }: ViewProps) =>
  model.experience.length ? (
    <UserSection title={i('工作经历')}>
      {model.experience.map(({ jobCompany, jobPostion, jobStartEnd, jobContent, skills }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the entries stand still
        <UserEntry key={index} title={jobCompany} time={jobStartEnd} facts={[jobPostion]}>
          {jobContent ? <Text style={styles.content}>{jobContent}</Text> : null}
          <WorksTag data={skills} />
        </UserEntry>
      ))}
      {model.experienceNeedExpend && (
        <Press onPress={model.expandAll} style={styles.more}>
          <Icon name="down" size={16} color={Color.primary} />
          <Text style={styles.moreText}>{i('点击显示全部工作经历')}</Text>
        </Press>
      )}
    </UserSection>
  ) : null,
)

/** Older page of a job seeker, only opened by scene names from the server. */
export const Person = screen({
  name: 'Person',
  page: '候选人详情',
  model: PersonModel,
  draw: ({ model, params: { hideChatBtn } }: ViewProps & { params: PersonParams }) => (
    <CandidateFrame
      model={model}
      button={!hideChatBtn && <Button text={i('立即沟通')} onPress={() => model.onChatPress()} style={{ flex: 1 }} />}
    >
      <View style={styles.page}>
        <Head model={model} />
        {model.item.vantage !== '' && <Text style={styles.content}>{model.item.vantage}</Text>}
        <WorksTag data={model.item.tags} />
        {model.item.hasAttach && <PersonAttachCard onClick={model.onChatPress} />}
        <Wishes model={model} />
        <Jobs model={model} />
        <UserEducation eduData={model.item.education} />
      </View>
    </CandidateFrame>
  ),
})

const styles = StyleSheet.create({
  page: { gap: 16, padding: 20 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  who: { flex: 1, minWidth: 0 },
  name: { ...Font.font22, ...Font.fontBold, color: Color.textDark },
  fact: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  facts: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 4 },
  divider: { width: 1, height: 12, marginHorizontal: 8, backgroundColor: Color.line },
  text: { ...Font.font13, flexShrink: 1, color: Color.textLight },
  strong: { ...Font.font15, color: Color.textDark },
  salary: { ...Font.font15, ...Font.fontBold, color: Color.primary },
  entry: { gap: 6 },
  content: { ...Font.font14, color: Color.text },
  more: { minHeight: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 4 },
  moreText: { ...Font.font14, color: Color.primary },
})
