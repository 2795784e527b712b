import { briefName } from '../../app/data/companyName.ts'
import { membersOf } from '../records/lookups.ts'
import type { Doc, Store } from '../records/store.ts'
import { hadCard } from '../rights/businessCards.ts'
import { hasPublished } from '../rights/offers.ts'
import { isRecruiter } from '../rights/people.ts'
import type { Person } from '../rights/rights.ts'

/** Members without a former company have been there since their sign-up. */
const joinedCompanyAt = (store: Store, { _id, createAt }: Person) =>
  [createAt, ...store.of('formerCard', 'user', _id).map(former => former.createAt)].sort().at(-1) ?? ''

/**
 * True if a member has handed in the company's present papers. Those of an earlier time there do not count: anybody can
 * join again, even after a removal.
 */
export const hasCertified = (store: Store, { certification = [] }: Doc<'company'>, member: Person) =>
  certification.some(paper => {
    const file = store.byId('file', paper)
    return file?.owner === member._id && file.createAt >= joinedCompanyAt(store, member)
  })

/** Notice to a member who has to manage the company from now on. */
const notifyFounder = (store: Store, user: string, company: Doc<'company'>, isCertified: boolean) => {
  const certify = isCertified ? '' : '该公司目前未认证，请在“公司管理 > 企业认证”中提交认证资料。'
  const { _id: pushId } = store.add('push', {
    title: `${briefName(company)}现在由您管理`,
    content: `原来的创建者已离开该公司，公司资料和成员现在由您管理。${certify}`,
    type: 'system',
  })
  store.add('pushDetail', { user, pushId, unRead: 1 })
}

/**
 * Keeps a company managed after its founder has left: by whoever has handed in its papers, otherwise by a recruiter, if
 * possible one who has published, and of several the one who joined first. Others have to certify it again: anybody can
 * join a company, and would inherit its mark.
 */
export const ensureManager = (store: Store, id: string | undefined) => {
  const company = store.byId('company', id)
  const founder = store.byId('user', company?.createBy)
  // Race: a new founder's card is saved a moment after the company.
  const hasLeft = founder?.card?.company !== id && hadCard(store, founder, id)
  if (!company || (founder && founder.valid !== 0 && !hasLeft)) return
  const worth = (person: Person) =>
    4 * Number(hasCertified(store, company, person)) +
    2 * Number(isRecruiter(person)) +
    Number(hasPublished(store, person._id))
  const [next] = membersOf(store, id)
    .map(person => ({ person, since: joinedCompanyAt(store, person) }))
    .sort((a, b) => worth(b.person) - worth(a.person) || (a.since < b.since ? -1 : 1))
  if (!next) return
  const { _id: createBy } = next.person
  const isTheirs = hasCertified(store, company, next.person)
  const uncertified = !isTheirs && company.status !== '2' && { status: '0' as const, certification: [] }
  store.update('company', company, { createBy, updateAt: company.updateAt, ...uncertified })
  notifyFounder(store, createBy, company, isTheirs)
}
