import type { WheelRules } from '#/components/Picker/wheelRules'
import { i, itcase } from '#/core/ServiceHub'
import type { ItCasePosition } from '#contract'

type WorkPeriod = ItCasePosition['workPeriod']
/** "0" on both wheels of an end: at once, or long-term. */
type Ends = { fromYear: string; fromMonth: string; toYear: string; toMonth: string; prolong: boolean }

const OPEN = '0'
const none = [{ key: OPEN, value: '' }]

const yearOf = (month: string) => month.slice(0, 4) || OPEN
const monthOf = (month: string) => month.slice(4) || OPEN

export const endsOf = ({ from, to, immediately, perennial, prolong }: WorkPeriod): Ends => ({
  fromYear: immediately ? OPEN : yearOf(from),
  fromMonth: immediately ? OPEN : monthOf(from),
  toYear: perennial ? OPEN : yearOf(to),
  toMonth: perennial ? OPEN : monthOf(to),
  prolong,
})

export const periodOf = ({ fromYear, fromMonth, toYear, toMonth, prolong }: Ends): WorkPeriod => {
  const immediately = fromYear === OPEN
  const perennial = toYear === OPEN
  return {
    immediately,
    from: immediately ? '' : fromYear + fromMonth,
    perennial,
    to: perennial ? '' : toYear + toMonth,
    prolong,
  }
}

/** This year and the next, and stored ones. */
export const periodWheels = (stored: Ends): WheelRules<Ends> => {
  const thisYear = new Date().getFullYear()
  const known = [thisYear, thisYear + 1, Number(stored.fromYear), Number(stored.toYear)]
  const years = [...new Set(known)]
    .filter(Boolean)
    .sort((a, b) => a - b)
    .map(year => ({ key: String(year), value: `${year} ${i('年')}` }))
  const months = itcase.getMonths()
  return {
    columns: ({ fromYear, fromMonth, toYear }) => [
      { id: 'fromYear', label: i('開始年'), items: [{ key: OPEN, value: i('即日') }, ...years] },
      { id: 'fromMonth', label: i('開始月'), items: fromYear === OPEN ? none : months },
      {
        id: 'toYear',
        label: i('終了年'),
        items: [{ key: OPEN, value: i('长期') }, ...years.filter(({ key }) => key >= fromYear)],
      },
      {
        id: 'toMonth',
        label: i('終了月'),
        items: toYear === OPEN ? none : months.filter(({ key }) => toYear !== fromYear || key >= fromMonth),
      },
    ],
    turned: (chosen, id) => {
      const { fromYear, prolong } = chosen
      const fromMonth = fromYear === OPEN ? OPEN : chosen.fromMonth === OPEN ? '01' : chosen.fromMonth
      const toYear = id === 'fromYear' && chosen.toYear < fromYear ? fromYear : chosen.toYear
      const earliest = fromMonth === OPEN ? '01' : fromMonth
      const isTooEarly = toYear === fromYear && chosen.toMonth < fromMonth
      const toMonth = toYear === OPEN ? OPEN : chosen.toMonth === OPEN || isTooEarly ? earliest : chosen.toMonth
      return { fromYear, fromMonth, toYear, toMonth, prolong: prolong && toYear !== OPEN }
    },
  }
}
