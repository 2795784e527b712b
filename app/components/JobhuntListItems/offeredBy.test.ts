import { publisherOf } from '#/components/RecruiterCard/publisherOf'
import type { ItCaseItem, JobPosition, PublisherOptions } from '#contract'
import { itCaseEntry } from './itCaseEntry'
import { positionInRow } from './positionRow'

const recruiter = (name: string) => ({ phone: `81-${name}`, card: { name, avatar: `${name}.png`, position: 'HR' } })
const options = {
  user: { a: recruiter('陈思远'), b: recruiter('林悦') },
  company: { c: { shortName: '蓝岸', status: '0' }, d: { shortName: '远桥', status: '1' } },
} as unknown as PublisherOptions

test('a row shows the recruiter and company of its own offer, not others from the same reply', async () => {
  const offer = { boss: 'b', company: 'd' }
  expect(publisherOf({ ...offer, options })).toMatchObject({ id: 'b', name: '林悦', phone: '81-林悦', company: '远桥' })
  expect(await itCaseEntry({ ...offer, _id: 'case', name: 'EC' } as ItCaseItem, options)).toMatchObject({
    id: 'case',
    boss: 'b',
    bossName: '林悦',
    bossAvatar: '林悦.png',
    company: '远桥',
    companyStatus: '1',
  })
})

test('a company without a short name is shown with its full name', async () => {
  const named = { ...options, company: { c: { name: '蓝岸株式会社', shortName: '' } } }
  const offer = { boss: 'b', company: 'c' }
  expect([
    publisherOf({ ...offer, options: named }).company,
    (await itCaseEntry(offer as ItCaseItem, named)).company,
    positionInRow(offer as JobPosition, '', { options: named }).companyName,
  ]).toEqual(['蓝岸株式会社', '蓝岸株式会社', '蓝岸株式会社'])
})
