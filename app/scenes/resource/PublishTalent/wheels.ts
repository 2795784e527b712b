import type { WheelRules } from '#/components/Picker/wheelRules'
import { twoDigits } from '#/core/helper/time'
import { CONST, helper, i, itcase } from '#/core/ServiceHub'

type Birth = { year: string; month: string; day: string }

/** Key for all years before the first one. */
const EARLIER = '1899'

const today = () => {
  const now = new Date()
  return { year: String(now.getFullYear()), month: twoDigits(now.getMonth() + 1), day: twoDigits(now.getDate()) }
}
const daysOf = ({ year, month }: Birth) => itcase.getDays(year, month)

export const birthOf = (text: string): Birth => ({
  year: text.slice(0, 4) || '1990',
  month: text.slice(5, 7) || '01',
  day: text.slice(8, 10) || '01',
})
export const birthText = ({ year, month, day }: Birth) => [year, month, day].filter(Boolean).join('-')

export const birthWheels = (): WheelRules<Birth> => ({
  columns: birth => {
    const { year, month, day } = birth
    const now = today()
    const isThisYear = year === now.year
    const none = (key: string) => [{ key, value: '' }]
    const months = itcase.getMonths().filter(({ key }) => !isThisYear || key <= now.month)
    const days = year > EARLIER && month ? daysOf(birth) : []
    return [
      {
        id: 'year',
        label: '年',
        items: [...itcase.getYears(1900, undefined, false), { key: EARLIER, value: `1900${i('以前')}` }],
      },
      { id: 'month', label: '月', items: year > EARLIER ? months : none(month) },
      {
        id: 'day',
        label: '日',
        items: days.length ? days.filter(({ key }) => !isThisYear || month !== now.month || key <= now.day) : none(day),
      },
    ]
  },
  turned: (birth, id) => {
    if (birth.year <= EARLIER) return { year: birth.year, month: '', day: '' }
    const now = today()
    const isThisYear = birth.year === now.year
    const month = isThisYear && birth.month > now.month ? now.month : birth.month || '01'
    const day = birth.day || '01'
    if (id !== 'day' && isThisYear && month === now.month) return { ...birth, month, day: now.day }
    const days = daysOf({ ...birth, month }).length
    return { ...birth, month, day: twoDigits(Math.min(Number(day), days)) }
  },
})

type Price = { from: number; to: number }
const { START, END, INTERVAL, UNIT } = CONST.SALARY.ITCASEPERSON

/** Initial values of the wheels for a price; without one they begin at the lower end. */
export const priceOf = ({ from, to }: Price): Price => ({ from: from || -START, to: to || -START })

export const priceWheels = (): WheelRules<Price> => {
  const items = helper.computedSalary(START, END, INTERVAL, UNIT)
  return {
    columns: ({ from }) => [
      { id: 'from', label: i('下限'), items },
      {
        id: 'to',
        label: i('上限'),
        items: items.filter(({ key }) => (from < START || from > END ? key === from : key >= from && key <= END)),
      },
    ],
    turned: ({ from, to }) => ({ from, to: to < from || from < START || to > END ? from : to }),
  }
}
