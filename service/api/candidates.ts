import type { JobKind, PublisherOptions } from '../../contract/index.ts'
import { acquaintances } from '../acquaintances.ts'
import { type Candidate, candidateSearch, person, type Test, whoIsMeant } from '../candidateSearch.ts'
import { offeredEngineer, seekingEngineer, whoFits } from '../engineers.ts'
import type { AskedByPerson, ForPeople } from '../handler.ts'
import { interest } from '../looks.ts'
import { type Fields, fields, oneOf, text, texts } from '../outside.ts'
import { isRecruiter } from '../people.ts'
import { page, whole } from '../resource.ts'
import { isOpen } from '../rights.ts'
import { sightOf } from '../sight.ts'
import { snapshots } from '../snapshots.ts'
import type { Doc } from '../store.ts'

const mostRows = 100

/** Seekers who show themselves in a list and pass the tests, whoever was here last first. */
const candidates = ({ store, me }: AskedByPerson, list: JobKind, condition: Fields, tests: (Test | undefined)[]) => {
  // Whoever is named is known to the recruiter already.
  const isNamed = texts([condition.user].flat()).length > 0
  const { finds } = sightOf(store, me)
  const snapshot = snapshots(store, me)
  const resumes = new Map(store.all('resume').map(resume => [resume.user, resume]))
  return store
    .all('user', user => finds(user, isNamed ? undefined : list))
    .map((user): Candidate => ({ user, resume: resumes.get(user._id), seen: snapshot(user) }))
    .filter(candidate => tests.every(test => !test || test(candidate)))
    .sort((a, b) => (a.seen.lastLoginTime < b.seen.lastLoginTime ? 1 : -1))
}

const pageOf = <Row>(found: readonly Row[], skip: unknown, limit: unknown) => {
  const first = whole(skip, 0)
  const items = found.slice(first, first + Math.min(whole(limit, 40), mostRows))
  return { items, totalItems: found.length, options: {} }
}
const rows = (found: readonly Candidate[], skip: unknown, limit: unknown) =>
  pageOf(
    found.map(({ seen }) => seen),
    skip,
    limit,
  )

/** Seekers at whom many recruiters have looked. */
const byInterest = ({ store }: AskedByPerson, found: Candidate[]) => {
  const looks = interest(store, 'candidate')
  return found.toSorted((a, b) => looks(b.user._id) - looks(a.user._id))
}

const seekers = ({ store }: AskedByPerson, condition: Fields) => [
  person(condition),
  whoIsMeant(store, candidateSearch(condition)),
]

/** People whom a recruiter names, and nothing else, are those whom the recruiter knows. */
const named = (
  { condition, skip, limit }: { condition?: unknown; skip?: unknown; limit?: unknown },
  { store, me }: AskedByPerson,
) => {
  const { user, type, ...limits } = fields(condition)
  if (!Array.isArray(user) || !isRecruiter(me) || Object.keys(limits).some(name => name !== 'notFilterAge')) return
  const kind = oneOf(type, ['employee', 'arbeit', 'itcase'] as const)
  const found = acquaintances(store, me, texts(user), { kind, evenLeft: !kind })
  return pageOf(found, skip, limit)
}

const find = (body: { condition?: unknown; skip?: unknown; limit?: unknown; sort?: unknown }, asked: AskedByPerson) => {
  const known = named(body, asked)
  if (known) return known
  const condition = fields(body.condition)
  const list = condition.type === 'arbeit' ? 'arbeit' : 'employee'
  const found = candidates(asked, list, condition, seekers(asked, condition))
  return rows(body.sort === 'recommend' ? byInterest(asked, found) : found, body.skip, body.limit)
}

export const candidatesForPeople = {
  'POST /api/user/recommend': find,
  'GET /api/user/recommend': find,

  /** Seekers with subscriptions; those near the recruiter's own hourly jobs come first. */
  'POST /api/user/arbeitRecommend': (body, asked) => {
    const { store, me } = asked
    const condition = { ...fields(body.condition), type: 'arbeit' }
    const isSubscribed: Test = ({ seen }) => Object.keys(seen.chanel.line).length > 0
    const found = candidates(asked, 'arbeit', condition, [isSubscribed, ...seekers(asked, condition)])
    const own = store.all('position', position => position.boss === me._id && position.type === '1' && isOpen(position))
    const lines = [...new Set(own.flatMap(({ line }) => line || []))]
    const isNear = ({ seen }: Candidate) => Number(lines.some(line => line in seen.chanel.line))
    const sorted = (body.sort === 'recommend' ? byInterest(asked, found) : found).toSorted(
      (a, b) => isNear(b) - isNear(a),
    )
    const skip = whole(fields(body.fetchSkip).stationSkip, 0)
    const { items, totalItems } = rows(sorted, skip, body.limit)
    return {
      // A wish names what a month should bring; that is no pay by the hour.
      items: items.map(item => ({ ...item, hopes: item.hopes.map(hope => ({ ...hope, salaryFrom: 0, salaryTo: 0 })) })),
      totalItems,
      options: { chanel: { lines } },
      fetchSkip: { stationSkip: skip + items.length },
    }
  },

  'POST /api/user/itRecommend': (body, asked) => {
    const condition = fields(body.condition)
    const known = named(body, asked)
    if (known) return { ...known, sort: text(body.sort) }
    const fits = whoFits(asked.store, condition)
    const found = candidates(asked, 'itcase', condition, [
      person(condition),
      ({ resume, user }) => {
        const engineer = resume && seekingEngineer(resume, user)
        return engineer !== undefined && fits(engineer)
      },
    ])
    const asks = new Set([...texts(condition.sortProjectLang), ...texts(condition.sortWorkProject)])
    const knows = ({ seen, resume }: Candidate) =>
      [...seen.itDevelopmentLanguages, ...texts(resume?.itHistory?.workProject)].filter(id => asks.has(id)).length
    const sort = text(body.sort)
    const sorted = sort === 'recommend' ? found.toSorted((a, b) => knows(b) - knows(a)) : found
    return { ...rows(sorted, body.skip, body.limit), sort }
  },

  /** Engineers whom companies offer to partners, the newest first; without those of the `boss` whom it names. */
  'POST /api/itTalent/recommend': (body, { store, me }) => {
    const condition = fields(body.condition)
    const fits = whoFits(store, condition)
    const { hasBlocked } = sightOf(store, me)
    const isMeant = (talent: Doc<'itTalent'>) =>
      talent.boss !== condition.boss && !hasBlocked(talent.boss) && isOpen(talent) && fits(offeredEngineer(talent))
    const talents = isRecruiter(me) ? store.all('itTalent', isMeant) : []
    const reply = page(store, 'itTalent', talents, { ...body, sort: { updateAt: -1 } }, me)
    return { ...reply, options: reply.options as PublisherOptions }
  },

  'POST /api/user/getActiveTime': () => 24 * 60,
} satisfies ForPeople
