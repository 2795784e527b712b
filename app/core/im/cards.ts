import { momentText } from '#/core/helper/time'
import { ItCaseHelper } from '#/core/itcase/ItCaseHelper'
import type { ItCaseCard, JobCard } from '#/core/storage/records/messages'
import type { ItCasePosition } from '#contract'

/** The recruiter's part of a position card. */
interface Offered {
  bossName?: string
  bossAvatar?: string
}

/** Texts of a full-time or hourly position. */
export interface JobInWords extends Offered {
  _id: string
  name: string
  type: string
  bonus?: boolean
  city?: string
  station?: string | false
  line?: string
  jobContent?: string
  salary?: string
  experience?: string | false
  workSystem?: string | false
  project?: string
  updateDate?: string
  language?: { japanese?: string }
}
export type OfferedItCase = Partial<ItCasePosition> & Pick<ItCasePosition, '_id' | 'name'> & Offered

/** Creation time shown on a card. */
export const cardTime = () => momentText(new Date())

/** Card of a position in a chat. */
export const jobCard = ({ type, bossName, bossAvatar, language, ...job }: JobInWords): JobCard => ({
  _id: job._id,
  name: job.name,
  bonus: job.bonus,
  city: job.city,
  station: job.station,
  line: job.line,
  jobContent: job.jobContent,
  salary: job.salary,
  experience: job.experience || '',
  workSystem: job.workSystem || '',
  project: job.project,
  updateDate: job.updateDate,
  japanese: language?.japanese ?? '',
  positionType: type,
  boss: bossName,
  bossAvatar,
  time: cardTime(),
})

/** Card of an IT case, from its record. */
export const itCaseCard = async (position: OfferedItCase): Promise<ItCaseCard> => {
  const { station, workProcessScope, interviewTimes, english, ...texts } = await ItCaseHelper.caseTexts(position)
  return {
    ...texts,
    _id: position._id,
    datatype: '2',
    name: position.name,
    workProject: workProcessScope,
    workPlace: station,
    interview: interviewTimes,
    english: english || undefined,
    jobContent: position.detail?.[0] ?? '',
    bossId: position.boss,
    boss: position.bossName,
    bossAvatar: position.bossAvatar,
    time: cardTime(),
  }
}
