import { isDeepStrictEqual } from 'node:util'
import type { ListReply, PositionRecord } from '../../contract/index.ts'
import { acquaintances, talks } from '../acquaintances.ts'
import { refused } from '../fault.ts'
import type { AskedByPerson, ForPeople } from '../handler.ts'
import { inState } from '../openings.ts'
import { type Fields, fields, text } from '../outside.ts'
import { found, page, updateOne } from '../resource.ts'
import type { Person } from '../rights.ts'
import type { Doc, Store } from '../store.ts'

/** Who else works for the person's company. */
const members = (store: Store, me: Person) =>
  store.all(
    'user',
    ({ _id, card, valid }) => _id !== me._id && valid !== 0 && !!card?.company && card.company === me.card?.company,
  )

/** What a recruiter's own tab counts, each as the list behind it does. */
export const recruiterSummary = (store: Store, me: Person) => {
  const company = store.byId('company', me.card?.company)
  const count = (seekers: readonly (string | undefined)[]) => acquaintances(store, me, seekers).length
  const marked = store.all('mark', ({ user, type }) => user === me._id && type === 'employee')
  const invited = store.all('delivery', ({ recruiter, type }) => recruiter === me._id && type === 'interview')
  return {
    compCreateBy: company?.createBy ?? '',
    companyName: company?.shortName || company?.name || '',
    card: me.card ?? {},
    positions: store.all('position', ({ boss, valid }) => boss === me._id && valid !== 0).length,
    marks: count(marked.map(({ employee }) => employee)),
    msgs: talks(store, me).length,
    interview: count(invited.map(({ createBy }) => createBy)),
    attach: store.all('receiveAttach', ({ receiveUser }) => receiveUser === me._id).length,
    members: members(store, me).length,
  }
}

/** Every member keeps the company's page; whose company it is shows in its full name, which its founder alone changes. */
const updateCompany = (body: Fields, { store, me }: AskedByPerson) => {
  const { name, certification, status } = fields(body.data)
  const before = store.byId('company', text(body.id))
  if (before && before.createBy !== me._id && name !== undefined && name !== before.name)
    throw refused('公司全称只能由创建者修改')
  const hasNewPapers = certification !== undefined && !isDeepStrictEqual(certification, before?.certification ?? [])
  const saved = updateOne(store, 'company', body, me) as Doc<'company'>
  return saved._id && (hasNewPapers || status === '0') ? store.update('company', saved, { status: '0' }) : saved
}

/** What a recruiter's own tab asks. */
export const corpForPeople = {
  'PUT /api/company/update': updateCompany,
  'POST /api/company/update': updateCompany,
  'GET /api/position/listByProfile': (query, { store, me }) => {
    const { status, ...condition } = fields(query.condition)
    const own = found(store, 'position', { ...condition, bossId: me._id }, me).filter(inState(status))
    return page(store, 'position', own, query, me) as unknown as ListReply<PositionRecord>
  },
} satisfies ForPeople
