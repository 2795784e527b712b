import { SYSTEM } from '../../app/data/codes.ts'
import type { OptionsMap } from '../../contract/index.ts'
import { now } from '../records/clock.ts'
import { refused } from '../records/httpError.ts'
import { type Fields, text, valuesAt } from '../records/input.ts'
import type { Kinds, Resource } from '../records/kinds.ts'
import type { Doc, Store } from '../records/store.ts'
import { type fieldRights, openTo, type Reader } from './fieldRights.ts'
import { isMeantFor, isOpen, offeredTo, openAt, shownState } from './offers.ts'
import { calledName, isRecruiter } from './people.ts'
import { hindrance, languageOf, type Published, reasons } from './publishable.ts'
import { stillOpen, withoutReview } from './resumeReview.ts'
import { visibilityOf } from './visibility.ts'

export type Person = Doc<'user'>
type Field<R extends Resource> = keyof Kinds[R] & string

/** Whose records are read and changed, and what goes with it. Which of their fields, `fieldRights` says. */
interface Rights<R extends Resource> {
  /** The field with the id of the person whose record it is. Without it, only the service writes. */
  owner?: Field<R>
  /** Each person has one record for each value of these fields: adding it again changes the one that is there. */
  once?: readonly Field<R>[]
  /** Others get all that a person has of it at once, in each of their lists. */
  inOneRow?: true
  /** Which records somebody sees who does not own them; without it, each one. */
  shown?: (record: Doc<R>, me: Person | undefined, store: Store) => boolean
  /** Others find a record only by what it has here: nobody reads through all people. */
  named?: Field<R>
  /** Fields of which others see a part, and which. */
  partly?: { [F in keyof Kinds[R]]?: (value: Kinds[R][F], record: Doc<R>) => Kinds[R][F] | undefined }
  /** What is read in place of a field that was left blank, but by those who can fill it in. */
  blank?: (record: Doc<R>) => Partial<Doc<R>>
  /** What a person may write into a field that the service moves on from there. */
  values?: { [F in keyof Kinds[R]]?: readonly Kinds[R][F][] }
  /** What becomes of a record that its person changes, unless they say so themselves. */
  changed?: Partial<Kinds[R]>
  /** What the service makes of a change. */
  settled?: (changed: Partial<Doc<R>>, before: Partial<Doc<R>>) => Partial<Kinds[R]>
  /** Refuses what must not come of a change. */
  check?: (changed: Partial<Doc<R>>, me: Person, store: Store) => void
  /** Whether others need a record, so that even its owner cannot remove it. */
  isInUse?: (record: Doc<R>, store: Store) => boolean
  /** Only the service moves the time of the last change on, not what a person writes. */
  still?: true
  /** What was changed last comes first where no order is asked for. */
  latest?: true
  /** Words of a condition that are no fields or mean more than their field, and what they say in fields. */
  words?: { [word: string]: (value: unknown) => Fields }
  /** What a new record holds beside what its person wrote. */
  begin?: (me: Person, given: Partial<Kinds[R]>) => Partial<Kinds[R]>
  /** Others who may change a record. */
  editor?: (record: Doc<R>, me: Person) => boolean
}

/** Saved, or handed in for review; what comes of it the review says. */
const submitted = ['1', '4'] as const
/** What the review has seen is no longer what stands there. */
const unseen = { status: '1' } as const
/** What is handed in gets published; there is a limit to it. */
const handIn = (kind: Published) => (record: Partial<Doc<Published>>, me: Person, store: Store) => {
  const { remind } = record.status === '4' ? hindrance(store, me, languageOf(kind, record), record._id) : {}
  if (remind) throw refused(remind)
}
/** Only who works for a company offers something in its name: whoever was removed from one meanwhile hears why. */
const employer = (kind: Published, { card }: Person, given: Partial<Doc<Published>>) => {
  if (!card?.company) throw refused(reasons[languageOf(kind, given)].card)
  return card.company
}
const nameWith = (name: unknown) => (typeof name === 'string' ? { name: { $holds: name } } : { name })

/** Whether a person typed an entry says enough; their id would lead to their name. */
const typist = (id: string | undefined) => (id === SYSTEM ? id : 'somebody')

const ofSeeker = <T>(value: T, person: Person) => (isRecruiter(person) ? undefined : value)

type FieldRights = typeof fieldRights
/** The kinds that have a field in which people write. */
type Written = {
  [R in Resource]: Extract<FieldRights[R][keyof FieldRights[R]], readonly unknown[]> extends never ? never : R
}[Resource]

type All = { readonly [R in Resource]?: Rights<R> }

/** What there is to say of a kind beside its fields; where people write, whose a record is. */
const rights: All = {
  category: { partly: { createBy: typist } },
  chanel: { owner: 'user', once: ['line', 'station'], inOneRow: true },
  company: {
    owner: 'createBy',
    once: ['name'],
    blank: ({ name, shortName }) => ({ shortName: shortName || name }),
    begin: () => ({ status: '0', grade: '0000' }),
    editor: (company, me) => me.card?.company === company._id,
    isInUse: ({ _id, createBy }, store) =>
      store.of('user', 'card.company', _id).some(({ _id: user }) => user !== createBy),
  },
  delivery: {
    owner: 'createBy',
    once: ['recruiter', 'type'],
    latest: true,
    shown: (delivery, me) => delivery.recruiter === me?._id,
  },
  greet: {
    owner: 'createBy',
    once: ['type', 'content'],
    shown: greet => !greet.createBy,
    begin: () => ({ visible: true }),
    // A list holds everybody's and one's own, whichever of them it names.
    words: { createBy: () => ({}), visible: () => ({}) },
  },
  history: { owner: 'user', once: [] },
  hope: { owner: 'user', once: ['position'], inOneRow: true },
  inform: { owner: 'user', words: { contents: content => ({ content }) } },
  itTalent: {
    owner: 'boss',
    shown: (talent, me) => isOpen(talent) && me?.setting?.identity === 'recruit',
    values: { status: submitted },
    changed: unseen,
    begin: (me, given) => ({ company: employer('itTalent', me, given), polishNumber: 3, status: '1' }),
    check: handIn('itTalent'),
    latest: true,
    words: {
      name: nameWith,
      keyword: nameWith,
      status: shownState,
      nowTime: () => openAt(now()),
      invalidTime: openAt,
    },
  },
  // A recruiter sees who marked what is the recruiter's own.
  mark: {
    owner: 'user',
    once: ['type', 'position', 'company', 'employee', 'itTalent'],
    latest: true,
    shown: (mark, me) => mark.boss === me?._id,
  },
  message: {
    owner: 'from',
    once: ['to'],
    still: true,
    latest: true,
    // Whom one follows stays in the list after leaving Kivo.
    words: { tos: tos => ({ to: tos }), userLogout: () => ({}) },
  },
  position: {
    owner: 'boss',
    // Whoever has the link of a case may be a partner who is not signed in.
    shown: (position, me) => isOpen(position) && (!me || isMeantFor(me, position)),
    values: { status: submitted },
    changed: unseen,
    begin: (me, given) => ({
      createBy: me._id,
      company: employer('position', me, given),
      valid: 1,
      polishNumber: 3,
      status: '1',
    }),
    check: handIn('position'),
    latest: true,
    words: {
      ids: _id => ({ _id }),
      bossId: boss => ({ boss }),
      name: nameWith,
      companys: company => ({ company }),
      positionStatus: status => ({ status }),
      business: offeredTo('business'),
      bussiness: offeredTo('business'),
      personal: offeredTo('personal'),
      toBusiness: offeredTo('business'),
      tobusiness: offeredTo('business'),
      toPersonal: offeredTo('personal'),
      invalidTime: openAt,
    },
  },
  positionGroup: { words: { categorys: itCategory => ({ itCategory }) } },
  // Unread notices are asked for with "unRead": 0.
  pushDetail: { owner: 'user', words: { unRead: () => ({ unRead: { $gt: 0 } }) } },
  receiveAttach: {
    owner: 'postUser',
    shown: (sent, me, store) => sent.receiveUser === me?._id && visibilityOf(store, me).keeps(sent),
  },
  resume: {
    owner: 'user',
    once: [],
    named: 'user',
    // With whom one talks one learns where they work, unless they hide it; recruiters see more in a search.
    shown: ({ user, visible }, me, store) => visible !== false && visibilityOf(store, me).talksWith(user),
    partly: { education: withoutReview, experience: withoutReview },
    begin: () => ({ visible: true }),
    settled: stillOpen,
  },
  tag: { owner: 'createBy', partly: { createBy: typist } },
  unlike: { owner: 'user', once: ['type', 'id'], words: { types: type => ({ type }) } },
  user: {
    owner: '_id',
    named: '_id',
    shown: (person, me, store) => {
      const { reads, isBlockedBy, talksWith } = visibilityOf(store, me)
      if (person.valid === 0 || isBlockedBy(person._id)) return false
      return !me || isRecruiter(person) || reads(person) || talksWith(person._id)
    },
    // Whether somebody seeks work or people decides how one talks to them.
    partly: {
      setting: ({ identity }) => ({ identity }),
      name: (_, person) => calledName(person),
      // That of a recruiter stands on the card, too.
      avatar: (avatar, person) => (isRecruiter(person) && person.card?.avatar) || avatar,
      // Whoever recruits by now no longer shows what they have said of themselves as a seeker.
      birth: ofSeeker,
      firstJob: ofSeeker,
      yearsInJapan: ofSeeker,
      // Whoever seeks work by now is no longer called by the card: it says the whole name, and where they work.
      card: (card, person) => (isRecruiter(person) ? card : undefined),
    },
    values: { emailConfirm: ['1'] },
    words: { keys: _id => ({ _id }) },
  },
} satisfies All & { readonly [R in Written]: { owner: Field<R> } }

export const rightsOf = <R extends Resource>(kind: R): Rights<R> => rights[kind] ?? {}

export const owns = <R extends Resource>(kind: R, record: Doc<R>, me: Person | undefined) => {
  const { owner } = rightsOf(kind)
  return Boolean(me && owner && (record as Record<string, unknown>)[owner] === me._id)
}

/**
 * What somebody reads of a record, whether or not it is shown to them. Lists go through this for each of their records:
 * a copy with blank fields is much quicker than one without them.
 */
export const readAs = <R extends Resource>(reader: Reader, kind: R, record: Doc<R>) => {
  const { partly = {}, blank } = rightsOf(kind)
  const open = openTo(reader, kind)
  const copy: Record<string, unknown> = { ...(record as Fields) }
  for (const name in copy) if (!open?.has(name)) copy[name] = undefined
  for (const [name, part] of Object.entries(partly)) {
    if (copy[name]) copy[name] = (part as (value: unknown, record: Doc<R>) => unknown)(copy[name], record)
  }
  return { ...copy, ...blank?.(record) } as Doc<R>
}

/** The record as this person may see it; nothing when it is hidden. */
export const visibleTo = <R extends Resource>(
  store: Store,
  kind: R,
  record: Doc<R>,
  me: Person | undefined,
): Doc<R> | undefined => {
  const rule = rightsOf(kind)
  if (owns(kind, record, me) || (me && rule.editor?.(record, me))) return record
  const reader = me ? 'others' : 'everybody'
  if (!openTo(reader, kind)) return undefined
  if (rule.shown?.(record, me, store) !== false) return readAs(reader, kind, record)
  return openTo('strangers', kind) && readAs(me ? 'strangers' : reader, kind, record)
}

/** Which records go with a reply under `options`: for each kind, where a record holds their ids. */
const joins = {
  hope: { tag: 'skill' },
  inform: { user: 'person' },
  itTalent: { user: 'boss', company: 'company' },
  message: { user: 'to' },
  position: { user: 'boss', company: 'company', tag: 'tags.id' },
  receiveAttach: { user: 'postUser' },
  user: { company: 'card.company' },
} as const satisfies { [R in Resource]?: { [K in Resource]?: Field<R> | `${Field<R>}.${string}` } }
type JoinsOf<R extends Resource> = R extends keyof typeof joins ? (typeof joins)[R] : unknown
/** Joined records by kind and id; one that is gone or hidden is missing. */
export type Joined<R extends Resource> = {
  [K in keyof JoinsOf<R> & Resource]: { [id: string]: Partial<Kinds[K]> }
}

export const hasJoins = (kind: Resource): kind is keyof typeof joins => Object.hasOwn(joins, kind)

export const joinRecords = <R extends Resource>(store: Store, kind: R, records: Doc<R>[], me: Person | undefined) => {
  const options: OptionsMap = {}
  for (const [other, path] of Object.entries(hasJoins(kind) ? joins[kind] : {})) {
    const found: OptionsMap[string] = {}
    for (const id of new Set(records.flatMap(record => valuesAt(record, path)))) {
      const record = store.byId(other as Resource, text(id))
      const seen = record && visibleTo(store, other as Resource, record, me)
      // An offer says who makes it, also when they seek work themselves by now.
      const offering = path === 'boss' && { card: (record as Doc<'user'>).card }
      if (seen) found[seen._id] = { ...seen, ...rightsOf(other as Resource).blank?.(record), ...offering }
    }
    options[other] = found
  }
  return options as Joined<R>
}
