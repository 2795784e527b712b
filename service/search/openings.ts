import { briefName } from '../../app/data/companyName.ts'
import type { Doc, Store } from '../records/store.ts'
import { mostFirst } from '../records/yielding.ts'
import { isMeantFor, isOpen } from '../rights/offers.ts'
import type { Person } from '../rights/rights.ts'
import { visibilityOf } from '../rights/visibility.ts'
import { overlaps, type Range } from './filters.ts'
import { matching, type Search } from './search.ts'
import { interest } from './visits.ts'

/** The positions that are offered to those who look for work, what they pay, and in which order lists have them. */

export type Opening = Doc<'position'>

/** Tells which positions and engineers a person has turned away, themselves or with their company or recruiter. */
export const turnedAway = (store: Store, me: Person | undefined) => {
  const { hasBlocked } = visibilityOf(store, me)
  return ({ _id, company, boss }: Opening | Doc<'itTalent'>) => [_id, company, boss].some(hasBlocked)
}

/** The open positions that a person looks for and has not turned away, the newest first. */
export const openings = (store: Store, me: Person | undefined, search: Search<Opening>) => {
  const isTurnedAway = turnedAway(store, me)
  const isThere = (position: Opening) => isOpen(position) && isMeantFor(me, position)
  const limits = [isThere, ...search.limits, (position: Opening) => !isTurnedAway(position)]
  return matching(store.latest('position'), { ...search, limits })
}

/** What a row shows of a position's company and recruiter. */
export const publisherOf = (store: Store, { company: id, boss }: Opening) => {
  const company = store.byId('company', id)
  const card = store.byId('user', boss)?.card
  return {
    companyName: briefName(company),
    companyStatus: company?.status,
    companyIndustry: company?.industry,
    companySize: company?.size,
    bossAvatar: card?.avatar,
    bossName: card?.name,
    bossPosition: card?.position,
  }
}

/** "薪资面议" among the bands of pay. */
export const PAY_OPEN = '0100'

/** A key below 0 or of 9999 stands for all beyond that end of the scale, and so does what an IT case leaves out. */
const payOf = ({ type, salary }: Opening): Range => {
  const least = Number(salary?.from ?? 0)
  const most = Number(salary?.to || (type === '2' ? 9999 : 0))
  return [Math.max(0, least), most === 9999 ? Number.POSITIVE_INFINITY : Math.abs(most) || Math.abs(least)]
}
export const pays = (wanted: Range, position: Opening) => overlaps(wanted, payOf(position))

/** What is looked at most comes first; among equals the order stays. */
export const byInterest = (store: Store, positions: Opening[]) => {
  const looks = interest(store, 'position')
  return mostFirst(positions, ({ _id, bonus }) => looks(_id) + (bonus ? 2 : 0))
}

/** Positions in the order that a list asks for; without one that is known they stay as they were found. */
export const inOrder = async (
  store: Store,
  found: Opening[],
  sort: unknown,
  distance: (position: Opening) => number,
) => {
  if (sort === 'recommend') return byInterest(store, found)
  if (sort === 'salary') return found.toSorted((a, b) => payOf(b)[0] - payOf(a)[0])
  if (sort !== 'distance') return found
  const away = found.map(position => ({ position, km: distance(position) }))
  // Two that are nowhere near are equally far.
  return away.sort((a, b) => (a.km === b.km ? 0 : a.km - b.km)).map(({ position }) => position)
}
