import { positionTypes } from '../../app/data/codes.ts'
import type { JobKind, SnapshotRecord } from '../../contract/index.ts'
import { resumeOf } from '../records/lookups.ts'
import type { Doc, Store } from '../records/store.ts'
import type { Person } from '../rights/rights.ts'
import { visibilityOf } from '../rights/visibility.ts'
import { seekingEngineer } from './engineerSearch.ts'
import { snapshots } from './snapshots.ts'

/** Seekers in contact with a recruiter, including those that no search finds any more. */

/** The recruiter's contacts, with the types of positions they talked about. */
const subjects = (store: Store, me: Person) => {
  const found = new Map<string | undefined, Set<string | undefined>>()
  const note = (seeker: string | undefined, positions: readonly (string | undefined)[] = []) => {
    const known = found.get(seeker) ?? new Set()
    for (const id of positions) known.add(store.byId('position', id)?.type)
    found.set(seeker, known)
  }
  for (const { to, positions } of store.of('message', 'from', me._id)) note(to, positions)
  for (const { createBy, positions } of store.of('delivery', 'recruiter', me._id)) note(createBy, positions)
  for (const { user, position } of store.of('mark', 'boss', me._id)) note(user, [position])
  for (const { employee } of store.of('mark', 'user', me._id)) note(employee)
  for (const { postUser } of store.of('receiveAttach', 'receiveUser', me._id)) note(postUser)
  return found
}

/** Without any choice, somebody counts as looking for full-time work. */
const seeks = (user: Person, resume: Doc<'resume'> | undefined, kind: JobKind) => {
  const isHourly = user.arbeit === true || user.setting?.job === 'arbeit'
  const isEngineer = user.itcase === true || Boolean(resume && seekingEngineer(resume, user))
  if (kind === 'arbeit') return isHourly
  if (kind === 'itcase') return isEngineer
  return user.employee === true || user.setting?.job === 'employee' || !(isHourly || isEngineer)
}

/** A seeker with a hidden resume: name and picture only. */
const hiddenSnapshot = ({ _id, user, shortName, avatar, sex }: SnapshotRecord): SnapshotRecord => ({
  _id,
  user,
  shortName,
  avatar,
  sex,
  visibleResume: false,
  birth: '',
  firstJob: '',
  yearsInJapan: 0,
  visaType: '',
  maxDegree: '',
  maxDegreeDesc: '',
  vantage: '',
  language: {},
  lastLoginTime: '',
  hopes: [],
  resume: { education: [], reviewStatus: '' },
  chanel: { line: {}, stationGroup: {} },
  itDevelopmentLanguages: [],
})

/**
 * Contacts that are still visible, in the given order; optionally of one kind of work. Deregistered people only appear
 * where the recruiter can remove them.
 */
export const contacts = (
  store: Store,
  me: Person,
  ids: readonly (string | undefined)[],
  { kind, evenLeft = false }: { kind?: JobKind; evenLeft?: boolean } = {},
) => {
  const snapshot = snapshots(store, me)
  const { isApart, isBlockedBy, hasBlocked } = visibilityOf(store, me)
  const isHidden = (id: string) => (evenLeft ? isBlockedBy(id) || hasBlocked(id) : isApart(id))
  const about = subjects(store, me)
  const concerns = (user: Person) =>
    !kind || about.get(user._id)?.has(positionTypes[kind]) || seeks(user, resumeOf(store, user._id), kind)
  return [...new Set(ids)].flatMap(id => {
    const user = store.byId('user', id)
    if (user?.setting?.identity !== 'jobhunt' || isHidden(user._id) || !concerns(user)) return []
    const seen = snapshot(user)
    if (seen.visibleResume) return [seen]
    return about.has(user._id) ? [hiddenSnapshot(seen)] : []
  })
}

/** The recruiter's conversations with seekers, the newest first: about one position, one type, or all. */
export const talks = (store: Store, me: Person, { position = '', type = '' } = {}) => {
  const typesOf = (session: Doc<'message'>) =>
    new Set((session.positions ?? []).flatMap(id => store.byId('position', id)?.type ?? []))
  const { isApart } = visibilityOf(store, me)
  const kind = (Object.keys(positionTypes) as JobKind[]).find(name => positionTypes[name] === type)
  const isMeant = (session: Doc<'message'>) => {
    const peer = store.byId('user', session.to)
    if (session.isFriend || peer?.setting?.identity !== 'jobhunt') return false
    if (isApart(peer._id) || (position && !session.positions?.includes(position))) return false
    const found = typesOf(session)
    return !kind || (found.size ? found.has(positionTypes[kind]) : seeks(peer, resumeOf(store, peer._id), kind))
  }
  return store
    .of('message', 'from', me._id)
    .filter(isMeant)
    .sort((a, b) => (a.updateAt < b.updateAt ? 1 : -1))
}
