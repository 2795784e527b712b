import { i } from '#/core/ServiceHub'
import type { schoolsInWords } from '../shared/words'
import { UserEntry, UserSection } from './UserSection'

export const UserEducation = ({ eduData }: { eduData: ReturnType<typeof schoolsInWords> }) =>
  eduData.length ? (
    <UserSection title={i('教育经历')}>
      {eduData.map(({ school, learnTime, degreeDesc, major }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the entries stand still
        <UserEntry key={index} title={school} lines={2} time={learnTime} facts={[degreeDesc, major]} />
      ))}
    </UserSection>
  ) : null
