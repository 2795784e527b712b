import { memoize } from 'es-toolkit/function/memoize'
import { sumBy } from 'es-toolkit/math/sumBy'
import type { Area, Place } from './areas.ts'
import { type Meaning, saysOneOf } from './thesaurus.ts'

/** Grades: how well an offer answers one term of a text search; 0 if not at all. */

/** The searched content of an offer. */
export interface Content {
  /** Work places, or those where somebody looks for work. */
  where: readonly Place[]
  /** The kind of work; title and conditions; skills, company, and what people write about themselves. */
  texts: readonly (() => string)[]
  /** Free texts, which also mention what the work is not about: a waiter's 打扫店内. */
  described: () => string
}
export type Grade = (offer: Content) => number

/** Kind of work and title tell most. */
export const IN_TITLE = 0.5
const IN_TEXT = [IN_TITLE, IN_TITLE, 0.1]
const IN_DESCRIPTION = 0.1
/** Least grade of an offer that says what was typed, not only a related word. */
export const SAID = 0.1
const NEAREST = 0.08
const RELATED = 0.06
/** 贸易事务 comes before other jobs in trade. */
export const AS_TYPED = 1

export const gradeByWord = (typed: string, { equal, related: [nearest, ...others], section }: Meaning): Grade => {
  const saysTyped = saysOneOf([typed])
  const steps = [
    [1, saysOneOf(equal)],
    [NEAREST, saysOneOf(nearest ? [nearest] : [])],
    [RELATED, saysOneOf(others)],
  ] as const
  const gradeText = (text: string) => steps.find(([, says]) => says(text))?.[0] ?? 0
  return ({ texts, described }) =>
    sumBy(texts, (text, index) => gradeText(text()) * (IN_TEXT[index] ?? 0)) +
    // Only conditions also count in a description.
    (section === 'conditions' ? gradeText(described()) * IN_DESCRIPTION : 0) +
    // 丸山運輸 also looks for accountants: the company's name is no kind of work.
    (texts.slice(0, 2).some(text => saysTyped(text())) ? AS_TYPED : 0)
}

/** The best of the offer's places counts. */
export const gradeByPlace = (area: Area): Grade => {
  // Performance: many offers are at the same place.
  const gradeAt = memoize(area, { getCacheKey: ({ city, line, station }) => `${city} ${line} ${station}` })
  return ({ where }) => Math.max(0, ...where.map(gradeAt))
}
