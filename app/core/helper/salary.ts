import { CONST } from '#/core/CONST'
import { i } from '#/data/I18n'

interface SalaryRange {
  readonly START: number
  readonly END: number
  readonly UNIT: string
}
type Amount = number | string | null | undefined

/** Key for "the end of the range and above"; the negative start means "the start and below". */
const ABOVE = 9999

const boundText = (bound: number, { START, END, UNIT }: SalaryRange) => {
  if (bound === -START) return START + UNIT + i('以下')
  if (bound === ABOVE) return END + UNIT + i('以上')
  return bound + UNIT
}

/** Text of a range; a single value if both ends are equal or one is missing. */
export function rangeText(from: Amount, to: Amount, range: SalaryRange, between: string) {
  const ends = [from, to].map(Number).filter(Boolean)
  return [...new Set(ends)].map(end => boundText(end, range)).join(between)
}

/** Salary range by type of position; any other type, or none, gets the range of IT talents. */
export function salaryRange(type?: string): SalaryRange {
  const { EMPLOYEE, ARBEIT, ITCASE, ITCASEPERSON } = CONST.SALARY
  return type === '0' ? EMPLOYEE : type === '1' ? ARBEIT : type === '2' ? ITCASE : ITCASEPERSON
}

export function formatSalary(
  from: Amount,
  to: Amount,
  type?: string,
  discussion?: boolean,
  { emptySalaryDesc = '' }: { emptySalaryDesc?: string } = {},
): string {
  if (!Number(from) && !Number(to)) return i(emptySalaryDesc ? '薪资面议' : '薪资不限')
  return discussion ? i('面议') : rangeText(from, to, salaryRange(type), '-')
}

interface SalaryItem {
  key: number
  value: string
  discussion: boolean
}

/** Entries of a salary wheel. The "secondType" has none below its start. */
export function computedSalary(
  start: number,
  end: number,
  step: number,
  unit = '',
  type: 'default' | 'secondType' = 'default',
): SalaryItem[] {
  const amounts = Array.from({ length: Math.ceil((end - start) / step) + 1 }, (_, index) =>
    Math.min(start + index * step, end),
  )
  const range = { START: start, END: end, UNIT: unit }
  return [...(type === 'default' ? [-start] : []), ...amounts, ABOVE].map(key => ({
    key,
    value: boundText(key, range),
    discussion: false,
  }))
}
