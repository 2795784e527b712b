import type { IconName } from '#/components/Icon/Icon'
import { startOfDay } from '#/core/helper/time'
import { CodeDictionary } from '#/data/CodeDictionary'
import type { CompanyRecord } from '#contract'

interface Look {
  icon: IconName
  /** Size of the icon. */
  size: number
  color: string
  backgroundColor: string
}

const diamond = { icon: 'award', color: '#5236A0', backgroundColor: '#DDD4FA' } as const
const black = { icon: 'verified', color: '#FAEFBF', backgroundColor: '#38342E' } as const
const looks: { readonly [grade: string]: Look | undefined } = {
  '0001': { icon: 'member', size: 22, color: '#327860', backgroundColor: '#D3EDE0' },
  '0002': { icon: 'award', size: 22, color: '#512E11', backgroundColor: '#F5D595' },
  '0003': { icon: 'award', size: 22, color: '#D6F7FE', backgroundColor: '#3B6B80' },
  '0004': { ...diamond, size: 22 },
  '0005': { ...black, size: 22 },
  '0006': { icon: 'member', size: 22, color: '#0A4089', backgroundColor: '#D2E5FC' },
  '0007': { ...diamond, size: 30 },
  '0008': { ...black, size: 30 },
}

const dotted = (day: string) => day.replaceAll('-', '.')
const isOver = (end = '') => {
  const [, year, month, day] = /^(\d{4})-(\d{2})-(\d{2})$/.exec(end) ?? []
  const last = new Date(Number(year), Number(month) - 1, Number(day))
  // Rejects dates that do not exist.
  return last.getDate() !== Number(day) || last.getTime() < startOfDay(Date.now())
}

/** Text and colours of a company's membership; undefined without one. Valid through its last day. */
export const membership = ({ grade = '', gradeStart: from, gradeEnd: to }: Partial<CompanyRecord>) => {
  const look = looks[grade]
  if (!look) return
  const isExpired = isOver(to)
  const period = from && to ? `${dotted(from)}-${dotted(to)}` : ''
  return { ...look, title: CodeDictionary['4014'].text(grade), isExpired, period: isExpired ? '已过期' : period }
}
