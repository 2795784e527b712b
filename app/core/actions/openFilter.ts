import { CONST, j, nav } from '#/core/ServiceHub'
import { isFilterSet, type PersistedCondition } from '#/core/screen/PersistedCondition'
import type { ArbeitCondition, EmployeeCondition, ItCaseCondition } from '#contract'

/** Filter fields that one of these screens uses. */
type Narrowed<Fields> = Pick<PersistedCondition<Fields & object>, 'value' | 'change'>

type Place = Pick<EmployeeCondition, 'city' | 'line' | 'station'>
type Employee = Pick<EmployeeCondition, 'experience' | 'language' | 'customSalary'>
type Arbeit = Pick<ArbeitCondition, 'language' | 'workSystem' | 'salary'>
type ItCase = Pick<ItCaseCondition, 'language' | 'experience' | 'startTime' | 'workLanguage' | 'workProject'> &
  Partial<Pick<ItCaseCondition, 'customSalary'>>

const ANY = CONST.UNLIMIT.ITLANGUAGE

/** Opens the filter screens of the lists and applies their result. */
export const openFilter = {
  byPlace: async ({ value, change }: Narrowed<Place>) => {
    const { city, line, station } = value
    const data = { title: j('选择车站'), mod: 'cemployee', city, line: [...line], station: [...station] } as const
    const place = await nav.go('areaAndTram', { data })
    if (place) change(place)
  },

  employee: async ({ value, change }: Narrowed<Employee>) => {
    const { experience, language, customSalary } = value
    const answer = await nav.go('employeeFilter', { condition: { experience, language, customSalary } })
    if (answer) change(answer.searchCondition)
  },

  arbeit: async ({ value, change }: Narrowed<Arbeit>) => {
    const { language, workSystem, salary } = value
    const answer = await nav.go('arbeitFilter', { language, workSystem, salary })
    if (answer) change(answer)
  },

  /** Also used by recruiters ("recruit") and for talents ("talent"), both without a price. */
  itCase: async (
    { value, change }: Narrowed<ItCase>,
    options: { mod?: 'jobhunt' | 'recruit' | 'talent'; hideWorkLanguage?: boolean; hideWorkProject?: boolean } = {},
  ) => {
    const { language, experience, startTime, workLanguage, workProject, customSalary } = value
    const condition = { language, experience, startTime, workLanguage, workProject, customSalary }
    const answer = await nav.go('itCaseFilter', { mod: 'jobhunt', ...options, condition })
    if (answer) change(answer.condition)
  },
}

/** True if the filter of IT cases is set. */
export const isItCaseNarrowed = ({ customSalary, ...condition }: ItCase) => {
  const { language, experience, startTime, workLanguage, workProject } = condition
  return (
    [language, experience, startTime, workLanguage, workProject].some(codes => isFilterSet(codes, ANY)) ||
    customSalary?.show === false
  )
}
