import type { WheelRules } from '#/components/Picker/wheelRules'
import { CONST, helper } from '#/core/ServiceHub'

/** In 万円 a month. Until the lower end is turned, the upper one offers everything above it. */
type Salary = { from: number; to: number; isTurned: boolean }

const ABOVE = 9999
/** Minimum distance between both ends, in steps of the wheel; less near its end. */
const GAP = 5

export const salaryWheels = (): WheelRules<Salary> => {
  const { START, END, INTERVAL, UNIT } = CONST.SALARY.EMPLOYEE_TWO
  const all = helper.computedSalary(START, END, INTERVAL, UNIT, 'secondType')
  const above = ({ from, isTurned }: Salary) => {
    if (!isTurned) return all.slice(GAP)
    if (from === ABOVE) return all.slice(-1)
    const higher = all.filter(({ key }) => key >= from && key !== ABOVE)
    return higher.length > GAP ? higher.slice(GAP) : higher
  }
  return {
    columns: salary => [
      { id: 'from', label: '最低薪资', items: all },
      { id: 'to', label: '最高薪资', items: above(salary) },
    ],
    turned: (salary, id) => {
      if (id !== 'from') return salary
      const turned = { ...salary, isTurned: true }
      return { ...turned, to: above(turned)[0]?.key ?? ABOVE }
    },
  }
}
