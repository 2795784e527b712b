import { StyleSheet, Text } from 'react-native'
import { WorksTag } from '#/components/WorksTag/WorksTag'
import { i } from '#/core/ServiceHub'
import { Color, Font } from '#/core/theme'
import type { JobInWords } from '../shared/words'
import { UserEntry, UserSection } from './UserSection'

interface Props {
  expData: readonly (JobInWords & { jobSkillObj: readonly { name: string }[] })[]
}

/** Jobs of a seeker. */
export const UserExp = ({ expData }: Props) =>
  expData.length ? (
    <UserSection title={i('工作经历')}>
      {expData.map(({ jobCompany, jobPostion, jobStartEnd, jobContent, jobSkillObj }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the entries stand still
        <UserEntry key={index} title={jobCompany} time={jobStartEnd} facts={[jobPostion]}>
          {jobContent ? <Text style={styles.content}>{jobContent}</Text> : null}
          <WorksTag data={jobSkillObj.map(({ name }) => name)} />
        </UserEntry>
      ))}
    </UserSection>
  ) : null

const styles = StyleSheet.create({
  content: { ...Font.font14, color: Color.text },
})
