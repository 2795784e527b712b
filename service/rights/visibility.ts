import { lazy } from '../../app/data/lazy.ts'
import type { JobKind } from '../../contract/index.ts'
import type { Doc, Store } from '../records/store.ts'
import { isRecruiter } from './people.ts'

type Id = string | undefined

/** Who is seen by whom: lists, records, chats, notices and mails all ask here. */
interface Visibility {
  /** Whether somebody wants to hear nothing of this person, or of the person's whole company. */
  isBlockedBy: (id: Id) => boolean
  /** Whether this person wants to see no more of somebody, or of a company or a position. */
  hasBlocked: (id: Id) => boolean
  /** Whether one of the two has blocked the other, or that one has left: no list shows them to this person. */
  isApart: (id: Id) => boolean
  /** Whether the two talk: the other one has written, too. */
  talksWith: (id: Id) => boolean
  /** Whether a seeker shows this recruiter the resume. */
  reads: (seeker: Doc<'user'> | undefined) => boolean
  /** Whether this recruiter finds a seeker, at all or in one of the lists that seekers switch on and off. */
  finds: (seeker: Doc<'user'> | undefined, list?: JobKind) => boolean
  /** Whether the service has recommended a seeker to this recruiter, and may still do so. */
  isOffered: (id: Id) => boolean
  /** Whether this recruiter reads a seeker's phone number and mail address; nobody else does. */
  reaches: (id: Id) => boolean
  /** Whether a resume that has come can still be read: one that the service has recommended, while its seeker agrees. */
  keeps: (sent: Doc<'receiveAttach'>) => boolean
}

/** Reports of people that also keep them away. */
const keepAway = ['0009', '0010']

/** The blocks of companies that keep a recruiter away; to go to another company is no way around. */
const shields = (store: Store, me: Doc<'user'>) => {
  const present = me.card?.company
  const former = store.of('formerCard', 'user', me._id).map(({ company }) => company)
  // Whoever has written since then knows for whom the recruiter works by now.
  const isOver = ({ user, createAt }: Doc<'unlike'>) =>
    store.of('chat', 'to', me._id).some(({ from, time = 0 }) => from === user && time > Date.parse(createAt))
  return [...new Set([present, ...former])]
    .flatMap(company => (company ? store.of('unlike', 'id', company) : []))
    .filter(block => block.type === 'company' && (block.id === present || !isOver(block)))
}

const look = (store: Store, me: Doc<'user'> | undefined): Visibility => {
  const hasLeft = (id: Id) => store.byId('user', id)?.valid === 0
  const no = () => false
  if (!me) {
    const strangers = {
      isBlockedBy: no,
      hasBlocked: no,
      talksWith: no,
      reads: no,
      finds: no,
      isOffered: no,
      reaches: no,
      keeps: no,
    }
    return { ...strangers, isApart: hasLeft }
  }

  const isReason = ({ content = '' }: Doc<'inform'>) => keepAway.includes(content)
  const blockers = new Set([
    ...store.of('unlike', 'id', me._id).map(({ user }) => user),
    ...shields(store, me).map(({ user }) => user),
    ...store
      .of('inform', 'person', me._id)
      .filter(isReason)
      .map(({ user }) => user),
  ])
  const blocked = new Set([
    ...store.of('unlike', 'user', me._id).map(({ id }) => id),
    ...store
      .of('inform', 'user', me._id)
      .filter(isReason)
      .map(({ person }) => person),
  ])
  const writers = lazy(() => new Set(store.of('chat', 'to', me._id).map(({ from }) => from)))
  const resumesOf = (id: Id) => store.of('resume', 'user', id)
  const agrees = (id: Id) => resumesOf(id).some(({ agreeSendAttachToB }) => agreeSendAttachToB === true)
  const offered = lazy(() => new Set(store.of('recommendedResume', 'receiveUser', me._id).map(({ userId }) => userId)))

  const reads = (seeker: Doc<'user'> | undefined) =>
    seeker !== undefined &&
    isRecruiter(me) &&
    seeker.valid !== 0 &&
    !isRecruiter(seeker) &&
    resumesOf(seeker._id).some(({ visible }) => visible !== false) &&
    !blockers.has(seeker._id)
  const isOffered = (id: Id) => offered().has(id) && agrees(id)
  const keeps = ({ resumeType, postUser }: Doc<'receiveAttach'>) =>
    !isApart(postUser) && (resumeType !== '1' || agrees(postUser))
  const hasSent = (id: Id) =>
    store.of('receiveAttach', 'receiveUser', me._id).some(sent => sent.postUser === id && keeps(sent))
  const isApart = (id: Id) => blocked.has(id) || blockers.has(id) || hasLeft(id)
  return {
    isBlockedBy: id => blockers.has(id),
    hasBlocked: id => blocked.has(id),
    isApart,
    talksWith: id => writers().has(id) && !blockers.has(id),
    reads,
    finds: (seeker, list) => reads(seeker) && !blocked.has(seeker?._id) && (!list || seeker?.[list] === true),
    isOffered,
    reaches: id => isOffered(id) || hasSent(id),
    keeps,
  }
}

const workedOut = new WeakMap<Store, { at: number; people: Map<Id, Visibility> }>()

/** What this person sees of others; cached until a record changes. */
export const visibilityOf = (store: Store, me: Doc<'user'> | undefined) => {
  const last = workedOut.get(store)
  const known = last?.at === store.changes ? last : { at: store.changes, people: new Map<Id, Visibility>() }
  workedOut.set(store, known)
  const visibility = known.people.get(me?._id) ?? look(store, me)
  known.people.set(me?._id, visibility)
  return visibility
}
