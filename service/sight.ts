import { lazy } from '../app/data/lazy.ts'
import type { JobKind } from '../contract/index.ts'
import { isRecruiter } from './people.ts'
import type { Doc, Store } from './store.ts'

/** Who is seen by whom: lists, records, chats, notices and mails all ask here. */
interface Sight {
  /** Whether somebody wants to hear nothing of this person, or of the person's whole company. */
  isBlockedBy: (id: string | undefined) => boolean
  /** Whether the two talk: the other one has written, too. */
  talksWith: (id: string | undefined) => boolean
  /** Whether this recruiter finds a seeker, at all or in one of the lists that seekers switch on and off. */
  finds: (seeker: Doc<'user'> | undefined, list?: JobKind) => boolean
}

/** Reports of people that also keep them away. */
const keepAway = ['0009', '0010']
export const isKeptAway = ({ content = '' }: Doc<'inform'>) => keepAway.includes(content)

const look = (store: Store, me: Doc<'user'> | undefined): Sight => {
  if (!me) return { isBlockedBy: () => false, talksWith: () => false, finds: () => false }
  const company = me.card?.company ?? ''
  const blocks = store.all('unlike', ({ type, id }) => id === me._id || (type === 'company' && id === company))
  const reports = store.all('inform', report => report.person === me._id && isKeptAway(report))
  const blockers = new Set([...blocks, ...reports].map(({ user }) => user))
  const writers = lazy(() => new Set(store.all('chat', ({ to }) => to === me._id).map(({ from }) => from)))
  const open = lazy(() => new Set(store.all('resume', ({ visible }) => visible !== false).map(({ user }) => user)))
  return {
    isBlockedBy: id => blockers.has(id),
    talksWith: id => writers().has(id) && !blockers.has(id),
    finds: (seeker, list) =>
      seeker !== undefined &&
      isRecruiter(me) &&
      seeker.valid !== 0 &&
      !isRecruiter(seeker) &&
      open().has(seeker._id) &&
      !blockers.has(seeker._id) &&
      (!list || seeker[list] === true),
  }
}

const looks = new WeakMap<Store, { at: number; sights: Map<string | undefined, Sight> }>()

/** What this person sees of others; looked up once for as long as nothing changes. */
export const sightOf = (store: Store, me: Doc<'user'> | undefined) => {
  const last = looks.get(store)
  const known = last?.at === store.changes ? last : { at: store.changes, sights: new Map<string | undefined, Sight>() }
  looks.set(store, known)
  const sight = known.sights.get(me?._id) ?? look(store, me)
  known.sights.set(me?._id, sight)
  return sight
}
