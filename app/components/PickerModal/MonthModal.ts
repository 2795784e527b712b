import { i } from '#/core/ServiceHub'
import { type Month, monthKey, monthKinds, monthWheels } from './monthWheels'
import { PickerModal } from './PickerModal'

/** Months as "YYYYMM"; the end may be "現在". */
interface Period {
  start: string
  end: string
}
type Ends = { startYear: string; startMonth: string; endYear: string; endMonth: string }

const startOf = ({ startYear: year, startMonth: month }: Ends): Month => ({ year, month })
const endOf = ({ endYear: year, endMonth: month }: Ends): Month => ({ year, month })
const fromTo = (start: Month, end: Month): Ends => ({
  startYear: start.year,
  startMonth: start.month,
  endYear: end.year,
  endMonth: end.month,
})

/** Sheet for a month, or a word in place of one. */
export const MonthModal = {
  /** Resolves with "YYYY-MM", or the "0000" or "0001" of a word. */
  async ask(title: string, kind: 'itStart' | 'free' | 'offered', stored?: string): Promise<string | undefined> {
    const { years, months, allowed, first } = monthWheels(monthKinds[kind], stored)
    const chosen = await PickerModal.ask({
      title,
      columns: ({ year }) => [
        { id: 'year', label: i('年'), items: years },
        { id: 'month', label: i('月'), items: months(year) },
      ],
      turned: allowed,
      chosen: first,
    })
    return chosen && monthKey(chosen, '-')
  },

  /** Asks for the first and last month of a job or project. The form has to validate their order. */
  async askPeriod(title: string, stored: Period): Promise<Period | undefined> {
    const start = monthWheels(monthKinds.start, stored.start)
    const end = monthWheels(monthKinds.end, stored.end || '現在')
    const chosen = await PickerModal.ask({
      title,
      subTitle: { left: i('開始'), body: '〜', right: i('終了') },
      columns: ({ startYear, endYear }) => [
        { id: 'startYear', label: i('開始年'), items: start.years },
        { id: 'startMonth', label: i('開始月'), items: start.months(startYear) },
        { id: 'endYear', label: i('終了年'), items: end.years },
        { id: 'endMonth', label: i('終了月'), items: end.months(endYear) },
      ],
      turned: ends => fromTo(start.allowed(startOf(ends)), end.allowed(endOf(ends))),
      chosen: fromTo(start.first, end.first),
    })
    return chosen && { start: monthKey(startOf(chosen)), end: monthKey(endOf(chosen)) }
  },
}
