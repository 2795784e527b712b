import type { Kinds, Resource } from './kinds.ts'
import type { Doc, Store } from './store.ts'

export type Person = Doc<'user'>

export interface Rights<R extends Resource> {
  /** The field with the id of the person whose record it is. Without it, only the service writes. */
  owner?: keyof Kinds[R] & string
  /** Whose records are answered: everybody's, also to guests; everybody's to people who signed in; or one's own. */
  read: 'all' | 'members' | 'own'
  /** Whether people who do not own a record may see it at all. */
  shown?: (record: Doc<R>) => boolean
  /** Fields that only the owner sees. */
  own?: readonly (keyof Kinds[R] & string)[]
  /** The only fields that a guest sees. */
  guests?: readonly (keyof Kinds[R] & string)[]
  /** Fields that no request writes. */
  kept?: readonly (keyof Kinds[R] & string)[]
  /** What a person may write into a field that the service moves on from there. */
  values?: { [F in keyof Kinds[R]]?: readonly Kinds[R][F][] }
  /** What a new record holds beside what its person wrote. */
  begin?: (me: Person) => Partial<Kinds[R]>
  /** Others who may change a record. */
  editor?: (record: Doc<R>, me: Person) => boolean
  /** Which records go with a reply under `options`: for each kind the ids that a record names. */
  joins?: { [K in Resource]?: (record: Doc<R>) => (string | undefined)[] }
}

/** Saved, or handed in for review; what comes of it the review says. */
const submitted = ['1', '4'] as const
const published = (record: { status?: string }) => record.status === '0'

/** Who may read and write what. A resource that stands here is answered by its five common paths. */
export const rights: { [R in Resource]: Rights<R> } = {
  category: { read: 'all' },
  chanel: { read: 'own', owner: 'user' },
  chinaCity: { read: 'all' },
  company: {
    read: 'all',
    owner: 'createBy',
    own: ['certification'],
    kept: ['status', 'grade', 'gradeStart', 'gradeEnd'],
    begin: () => ({ status: '0', grade: '0000' }),
    editor: (company, me) => me.card?.company === company._id,
  },
  country: { read: 'all' },
  emoji: { read: 'all' },
  hope: { read: 'own', owner: 'user', joins: { tag: hope => hope.skill ?? [] } },
  itTalent: {
    read: 'members',
    owner: 'boss',
    shown: published,
    own: ['note', 'polishNumber'],
    kept: ['company', 'invalidTime', 'note', 'polishNumber'],
    values: { status: submitted },
    begin: me => ({ company: me.card?.company, polishNumber: 3, status: '1' }),
    joins: { user: talent => [talent.boss], company: talent => [talent.company] },
  },
  message: { read: 'own', owner: 'from', joins: { user: chat => [chat.to] } },
  position: {
    read: 'all',
    owner: 'boss',
    shown: published,
    own: ['managerAccount', 'polishNumber'],
    kept: ['createBy', 'company', 'valid', 'invalidTime', 'polishNumber'],
    values: { status: submitted },
    begin: me => ({ createBy: me._id, company: me.card?.company, valid: 1, polishNumber: 3, status: '1' }),
    joins: {
      user: position => [position.boss],
      company: position => [position.company],
      tag: position => (position.tags ?? []).map(({ id }) => id),
    },
  },
  positionMapping: { read: 'all' },
  pushDetail: { read: 'own', owner: 'user' },
  resume: {
    read: 'members',
    owner: 'user',
    shown: resume => resume.visible !== false,
    own: ['attach', 'reviewResume', 'reviewVantage', 'agreeSendAttachToB', 'autoGenerAttachResume'],
    kept: ['reviewResume', 'reviewVantage'],
  },
  tag: { read: 'all', owner: 'createBy' },
  user: {
    read: 'all',
    owner: '_id',
    own: [
      'phone',
      'email',
      'emailConfirm',
      'wechatId',
      'wechatNick',
      'unionid',
      'password',
      'deviceId',
      'pushType',
      'setting',
      'closeReceiveEmail',
      'greetC',
      'greetB',
    ],
    guests: ['card', 'valid'],
    values: { emailConfirm: ['1'] },
    kept: ['phone', 'unionid', 'wechatNick', 'password', 'roles', 'valid', 'deviceId', 'pushType'],
    joins: { company: user => [user.card?.company] },
  },
  version: { read: 'all' },
}

export const owns = <R extends Resource>(kind: R, record: Doc<R>, me: Person | undefined) => {
  const { owner } = rights[kind] as Rights<R>
  return Boolean(me && owner && (record as Record<string, unknown>)[owner] === me._id)
}

const pick = <T extends object>(record: T, wanted: (name: string) => boolean | undefined) =>
  Object.fromEntries(Object.entries(record).filter(([name]) => wanted(name))) as T

/** The record as this person may see it; nothing when it is hidden. */
export const seenBy = <R extends Resource>(kind: R, record: Doc<R>, me: Person | undefined): Doc<R> | undefined => {
  const rule = rights[kind] as Rights<R>
  if (owns(kind, record, me) || (me && rule.editor?.(record, me))) return record
  if (rule.read === 'own' || (rule.read === 'members' && !me) || rule.shown?.(record) === false) return undefined
  if (!me && rule.guests) return pick(record, name => name === '_id' || rule.guests?.includes(name as never))
  return rule.own ? pick(record, name => !rule.own?.includes(name as never)) : record
}

export const joined = <R extends Resource>(store: Store, kind: R, records: Doc<R>[], me: Person | undefined) => {
  const options: { [kind: string]: { [id: string]: unknown } } = {}
  for (const [other, idsOf] of Object.entries((rights[kind] as Rights<R>).joins ?? {})) {
    const found: { [id: string]: unknown } = {}
    for (const id of new Set(records.flatMap(idsOf))) {
      const record = store.byId(other as Resource, id)
      const seen = record && seenBy(other as Resource, record, me)
      if (seen) found[seen._id] = seen
    }
    options[other] = found
  }
  return options
}
