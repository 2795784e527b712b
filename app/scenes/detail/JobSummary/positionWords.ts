import { CONST, helper, i, itcase } from '#/core/ServiceHub'
import { CodeDictionary } from '#/data/CodeDictionary'
import { briefName } from '#/data/companyName'
import { IndustryTable } from '#/data/IndustryTable'
import type { railways } from '#/data/railways'
import type { PositionDetailReply } from '#contract'

type Railways = Awaited<ReturnType<typeof railways>>
const named = (list: keyof typeof CodeDictionary, keys: readonly string[] = []) =>
  keys.map(key => CodeDictionary[list].text(key)).join('、')

/** Full-time positions have their own list of employment types. */
const hireTypes = (isFullTime: boolean, one = '', several: readonly string[] = []) => {
  const list = CodeDictionary[isFullTime ? '1011' : '1021']
  return several.length ? several.map(key => `${list.text(key)} `).join('') : list.text(one)
}

/** Texts of a full-time or hourly position for its page, card, shared picture and chat. */
export const positionWords = (
  record: PositionDetailReply['data'],
  { workType, isRecruiter, tables }: { workType: number; isRecruiter: boolean; tables?: Railways },
) => {
  const { options, salary, language, address, projectSpace } = record
  const station = tables?.StationTable.get(record.station)
  const line = tables?.RailwayLineTable.text(station?.line) ?? ''
  const card = options.user?.[record.boss]?.card
  const company = options.company?.[record.company]
  const japanese = CodeDictionary['1008'].text(language?.japanese)
  const english = CodeDictionary['1009'].text(language?.english)
  const stationName = station && station.name + i('駅')
  return {
    ...record,
    isIT: CONST.IT_POSITION.some(key => key === record.positionType),
    salary: helper.formatSalary(salary?.from, salary?.to, record.type, record.discussion),
    experience: CodeDictionary['1010'].text(record.experience),
    workSystem: record.workSystem === '0000' ? '' : CodeDictionary['2002'].text(record.workSystem),
    hireType: hireTypes(workType === 0, record.hireType, record.hireTypeV2),
    interviewTimes: CodeDictionary['1015'].text(record.interviewTimesV2 || record.interviewTimes),
    persons: record.persons ? record.persons + i('人') : '',
    japanese,
    english,
    language: { japanese, english },
    projectSpace: {
      lang: named('1002', projectSpace?.lang),
      db: named('1003', projectSpace?.db),
      tool: named('1004', projectSpace?.tool),
      framework: named('1005', projectSpace?.framework),
    },
    updateDate: itcase.getPublishTime(record.updateAt),
    station: stationName ?? (false as const),
    line,
    stationAddress: [line, stationName].filter(Boolean).join(' '),
    address: (address?.address ?? '') + (address?.number ?? ''),
    city: helper.cityName(record.city),
    bossId: record.boss,
    bossName: card?.name ?? '',
    bossPosition: card?.position ?? '',
    bossAvatar: card?.avatar ?? '',
    companyLogo: company?.logo ?? '',
    companyName: company?.name ?? '',
    companyShortName: briefName(company),
    companyStatus: company?.status ?? '',
    companySize: CodeDictionary['4001'].text(company?.size) || i('不限'),
    companyIndustry: IndustryTable.text(company?.industry),
    positionType: isRecruiter ? helper.positionName(record.positionType) : '',
  }
}

export type PositionInWords = ReturnType<typeof positionWords>
