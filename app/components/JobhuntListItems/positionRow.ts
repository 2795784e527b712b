import { helper, i, itcase } from '#/core/ServiceHub'
import { CodeDictionary } from '#/data/CodeDictionary'
import { briefName } from '#/data/companyName'
import { IndustryTable } from '#/data/IndustryTable'
import { railways } from '#/data/railways'
import type { CompanyRecord, JobPosition, PositionItem, PublisherOptions } from '#contract'

/** Texts for the row of a position. */
export interface PositionRowData {
  name?: string
  salary?: string
  bonus?: boolean
  tags?: readonly string[]
  companyName?: string
  /** '1': certified. */
  companyStatus?: string
  companySizeIndustry?: string
  updateAt?: string
  /** The recruiter's avatar, for rows that show one. */
  avatar?: string
  uname?: string
  uposition?: string
}

type CompanyInRow = Pick<Partial<CompanyRecord>, 'shortName' | 'name' | 'status' | 'size' | 'industry'>

const joinedCompany = ({ companyName, companyStatus, companySize, companyIndustry }: PositionItem): CompanyInRow => ({
  shortName: companyName,
  status: companyStatus,
  size: companySize,
  industry: companyIndustry,
})

const sizeIndustry = ({ size, industry }: CompanyInRow) =>
  `${CodeDictionary['4001'].text(size)}·${IndustryTable.text(industry)}`

interface Words {
  /** Joined companies of the reply. */
  options?: Partial<PublisherOptions>
  /** Prefix of the Japanese level. */
  japanese?: string
}

type Row = PositionRowData & { id: string }

/** Texts for the row of a full-time or hourly position, with its id; `station` is the station's name. */
export const positionInRow = (
  item: JobPosition & PositionItem,
  station: string,
  { options, japanese = i('日语') }: Words = {},
): Row => {
  const { type, salary, language } = item
  const company = options ? (options.company?.[item.company] ?? {}) : joinedCompany(item)
  const level = CodeDictionary['1008'].text(language?.japanese)
  return {
    id: item._id,
    name: item.name,
    bonus: item.bonus,
    salary: salary?.from ? helper.formatSalary(salary.from, salary.to, type, item.discussion) : i('薪资不限'),
    tags: [
      type === '0' ? CodeDictionary['1010'].text(item.experience) : CodeDictionary['2002'].text(item.workSystem),
      level && japanese + level,
      station && station + i('駅'),
    ].filter(Boolean),
    companyName: briefName(company),
    companyStatus: company.status,
    companySizeIndustry: sizeIndustry(company),
    updateAt: itcase.getPublishTime(item.updateAt),
    avatar: item.bossAvatar,
    uname: item.bossName,
    uposition: item.bossPosition,
  }
}

/** Loads the names of the stations, and returns the texts for the row of a position. */
export const positionRow = async (item: JobPosition & PositionItem, words?: Words) =>
  positionInRow(item, (await railways()).StationTable.text(item.station), words)
