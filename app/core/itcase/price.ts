import { rangeText, salaryRange } from '#/core/helper/salary'
import { i } from '#/data/I18n'
import { openRange } from './range'

type Amount = number | string | null | undefined
export interface PricedCase {
  salary?: { from?: Amount; to?: Amount }
  /** Negotiable, depending on the engineer's skill. */
  discussion?: boolean
}

const amount = (value: Amount) => (Number(value) ? value + i('万') : '')

/** The unit price as entered. */
export const getSalary = ({ salary, discussion }: PricedCase) =>
  discussion ? i('スキル見合い') : openRange(amount(salary?.from), amount(salary?.to)) || i('応相談')

/**
 * The unit price for lists and details; with `forViewer` false for the publisher's form: without a label, and empty
 * without a price.
 */
export function getDisplaySalary(record: PricedCase, withoutLabel = false, forViewer = true): string {
  const price = getSalary(record)
  if (!forViewer) return price === i('応相談') ? '' : price
  return (withoutLabel ? '' : i('【単価】')) + (record.discussion ? i('応相談') : price)
}

/** Price of any kind of position from its fields. */
export function getSalaryForOldParam(type: string, from: Amount, to: Amount, discussion = false): string {
  const isJob = type === '0' || type === '1'
  if ((type === '2' && discussion) || (!Number(from) && !Number(to))) return i('応相談')
  const range = salaryRange(isJob ? type : '2')
  if (from === range.START && to === range.END) return i('応相談')
  return isJob ? rangeText(from, to, range, '～') : `${amount(from)}〜${amount(to)}`
}
