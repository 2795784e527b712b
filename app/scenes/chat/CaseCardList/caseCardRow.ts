import { itCaseEntry } from '#/components/JobhuntListItems/itCaseEntry'
import type { JobInWords, OfferedItCase } from '#/core/im/cards'
import { helper, i, itcase } from '#/core/ServiceHub'
import { CodeDictionary } from '#/data/CodeDictionary'
import { railways } from '#/data/railways'
import type { JobPosition, PositionRecord, PublisherOptions } from '#contract'

const jobInWords = async (job: JobPosition): Promise<JobInWords> => {
  const { StationTable, RailwayLineTable } = await railways()
  const station = StationTable.get(job.station)
  const { _id, name, bonus, type, jobContent, salary, language } = job
  return {
    _id,
    name,
    bonus,
    type,
    jobContent,
    salary: helper.formatSalary(salary?.from, salary?.to, type, job.discussion),
    language: { japanese: CodeDictionary['1008'].text(language?.japanese) },
    experience: CodeDictionary['1010'].text(job.experience) || false,
    workSystem: CodeDictionary['2002'].text(job.workSystem) || false,
    city: helper.cityName(job.city),
    station: station ? station.name + i('駅') : false,
    line: RailwayLineTable.text(station?.line),
    updateDate: itcase.getPublishTime(job.updateAt),
  }
}

/** Texts of a position or IT case for a row, and the data of its card. */
export const caseCardRow = async (record: PositionRecord, options?: Partial<PublisherOptions>) => {
  const card = options?.user?.[record.boss]?.card
  const boss = { bossName: card?.name ?? '', bossAvatar: card?.avatar ?? '' }
  const { _id, name } = record
  if (record.type === '2') {
    const offered: OfferedItCase = { ...record, ...boss }
    return { _id, name, itCase: await itCaseEntry(record, options), offered }
  }
  const job = { ...(await jobInWords(record)), ...boss }
  return { _id, name, job, offered: job }
}
export type CaseCardRow = Awaited<ReturnType<typeof caseCardRow>>
