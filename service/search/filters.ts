import { texts } from '../records/input.ts'

/** What every filter of a list needs: the codes that were chosen, and ranges of numbers. */

/** The codes that a filter asks for; none when it sets no limit. */
export const chosen = (value: unknown, noLimit = '') => {
  const codes = texts(Array.isArray(value) ? value : [value]).filter(Boolean)
  return codes.includes(noLimit) ? [] : codes
}
/** Whether a value, or one of several, is among the codes; without codes there is no limit. */
export const isAmong = (codes: readonly string[], ...values: (string | undefined)[]) =>
  !codes.length || values.some(value => value !== undefined && codes.includes(value))

export type Range = readonly [least: number, most: number]
const everything: Range = [0, Number.POSITIVE_INFINITY]

/** An end of a range; a text such as "不限" is none. */
const end = (value: unknown, otherwise: number) => {
  const number = value === '' || value === null ? Number.NaN : Number(value)
  return Number.isFinite(number) ? number : otherwise
}
export const range = (least: unknown, most: unknown): Range => [end(least, 0), end(most, Number.POSITIVE_INFINITY)]

/** What an entry such as "500-800円", "10万以下" or "1500円以上" says. */
export const rangeIn = (text: string): Range => {
  const [first, second] = (text.match(/\d+/g) ?? []).map(Number)
  if (first === undefined) return everything
  if (text.includes('以下')) return [0, first]
  return [first, second ?? Number.POSITIVE_INFINITY]
}

/** Whole years within a span; without limits also what is not known. */
export const isWithin = (value: number | undefined, [least, most]: Range) =>
  (least <= 0 && most === Number.POSITIVE_INFINITY) || (value !== undefined && value >= least && value < most + 1)
/** Whether two ranges have something in common; the wanted one ends below its upper end. */
export const overlaps = ([least, most]: Range, [from, to]: Range) => to >= least && from < Math.max(most, least + 1)
