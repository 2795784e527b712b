import type { WheelRules } from '#/components/Picker/wheels'
import { CONST, helper, i } from '#/core/ServiceHub'

/** What a new beginning is below the end that is offered with it. */
const USUAL = 5

/** A monthly salary from one amount to another; neither end may stand below or above the scale alone. */
export const salaryWheels = (): WheelRules<{ from: number; to: number }> => {
  const { START, END, INTERVAL, UNIT } = CONST.SALARY.EMPLOYEE
  const amounts = helper.computedSalary(START, END, INTERVAL, UNIT)
  const isOpen = (at: number) => at === 0 || at === amounts.length - 1
  const ends = (from: number) => {
    const at = amounts.findIndex(({ key }) => key === from)
    return isOpen(at) ? amounts.slice(at, at + 1) : amounts.slice(at, -1)
  }
  return {
    columns: ({ from }) => [
      { id: 'from', label: i('最低薪资'), items: amounts },
      { id: 'to', label: i('最高薪资'), items: ends(from) },
    ],
    turned: ({ from, to }, id) => {
      if (id === 'to') return { from, to }
      const offered = ends(from)
      return { from, to: (offered[USUAL] ?? offered.at(-1))?.key ?? to }
    },
  }
}
