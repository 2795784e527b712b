import type { ShownStatus } from '#/components/PublishStatus/publishStatus'
import { helper, i, itcase } from '#/core/ServiceHub'
import { CodeDictionary } from '#/data/CodeDictionary'
import { railways } from '#/data/railways'
import type { ItCasePosition, JobPosition, PositionRecord } from '#contract'

interface Shared {
  id: string
  name: string
  bonus: boolean
  status: ShownStatus
  updateDate: string
}

/** Row of an own full-time or hourly position. */
export interface OwnJob extends Shared {
  isCase: false
  tags: readonly string[]
}
/** Row of an own IT case. */
export interface OwnCase extends Shared {
  isCase: true
  time: string
  city: string
  managerAccount: string
  /** Target group. */
  icon: '' | 'all' | 'business' | 'personal'
}

const shared = ({ _id: id, name, bonus, updateAt }: PositionRecord) => ({
  id,
  name,
  bonus,
  updateDate: itcase.getPublishTime(updateAt),
})

const ownJob = async (item: JobPosition): Promise<OwnJob> => {
  const { StationTable } = await railways()
  const level = CodeDictionary['1008'].text(item.language?.japanese)
  const station = StationTable.text(item.station)
  return {
    ...shared(item),
    isCase: false,
    status: item.status,
    tags: [
      item.type === '0' ? CodeDictionary['1010'].text(item.experience) : CodeDictionary['2002'].text(item.workSystem),
      level && i('日语') + level,
      station && [helper.cityName(item.city), station + i('駅')].filter(Boolean).join('·'),
    ].filter(Boolean),
  }
}

const audience = ({ business = false, personal = false }: Partial<ItCasePosition['to']> = {}) => {
  if (business && personal) return 'all'
  if (business) return 'business'
  return personal ? 'personal' : ''
}

const ownCase = async (item: ItCasePosition): Promise<OwnCase> => ({
  ...shared(item),
  isCase: true,
  status: itcase.getPositionStatus(item.status, item.invalidTime),
  time: itcase.getWorkPeriod(item.workPeriod ?? {}),
  city: (await itcase.getWorkPlace(item, true)) ?? '',
  managerAccount: item.managerAccount ?? '',
  icon: audience(item.to),
})

export const ownPosition = (item: PositionRecord): Promise<OwnJob | OwnCase> =>
  item.type === '2' ? ownCase(item) : ownJob(item)
