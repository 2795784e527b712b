import { yearsSince } from '../records/clock.ts'
import { resumeOf } from '../records/lookups.ts'
import type { Doc, Store } from '../records/store.ts'
import type { Person } from '../rights/rights.ts'
import { chosenCodes, isAmong } from './filters.ts'
import { relatedTo } from './kindsOfWork.ts'
import { gap, lackOfLanguages, lackOfPay, OTHER_WORK, RELATED_WORK, SLIGHT } from './lacks.ts'
import { leastYears, type Opening } from './openings.ts'
import { farness } from './places.ts'

/** What somebody lacks for a full-time job: the wish that it meets best counts. */
export const fullTimeFit = (store: Store) => {
  const yearsAsked = leastYears(store)
  return (person: Person) => {
    const language = resumeOf(store, person._id)?.language
    const wishes = store.of('hope', 'user', person._id)
    const years = yearsSince(person.firstJob ?? '') ?? 0
    const related = relatedTo(new Set(wishes.map(({ position = '' }) => position)))
    return (position: Opening) => {
      const lackOfKind = related.has(position.positionType ?? '') ? RELATED_WORK : OTHER_WORK
      const skills = (position.tags ?? []).map(({ id }) => id)
      const lackOfWish = (wish: Doc<'hope'>) =>
        (wish.position === position.positionType ? 0 : lackOfKind) +
        farness(chosenCodes(wish.place), position.city) +
        (isAmong(wish.skill ?? [], ...skills) ? 0 : SLIGHT) +
        (isAmong(chosenCodes(wish.industry), store.byId('company', position.company)?.industry) ? 0 : SLIGHT) +
        lackOfPay(wish, position)
      return (
        lackOfLanguages(position.language, language) +
        gap(yearsAsked(position) - years) +
        (wishes.length ? Math.min(...wishes.map(lackOfWish)) : OTHER_WORK)
      )
    }
  }
}
