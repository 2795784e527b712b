import { CodeDictionary } from '#/data/CodeDictionary'
import { i } from '#/data/I18n'
import { IndustryTable } from '#/data/IndustryTable'
import type { HopeRecord, ResumeEducation, ResumeExperience } from '#contract'
import { cityName } from './places'
import { positionName } from './positions'
import { formatSalary } from './salary'

const month = (date = '') => date.replace('-', '.')

/** From when to when somebody has worked: "2019.04 - 至今". */
export const workTime = ({ start, end }: Partial<ResumeExperience>) => (start ? `${month(start)} - ` : '') + month(end)

export const degreeName = ({ degree }: Partial<ResumeEducation>) => CodeDictionary['4003'].text(degree)

/** A job wish in words. */
export const hopeInWords = ({ position, industry, place, salary }: Partial<HopeRecord>) => ({
  position: positionName(position) || i('职位不限'),
  industry: IndustryTable.texts(industry) || i('行业不限'),
  place: (place ?? []).filter(Boolean).map(cityName).join('、') || i('地点不限'),
  salary: formatSalary(salary?.from, salary?.to, '0'),
})
