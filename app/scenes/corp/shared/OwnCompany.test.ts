import { appModel } from '#/core/store/AppModel'
import { server } from '#/testing/server'
import { filledBasics, ownCompany, score } from './OwnCompany'

const basics = { name: 'a', shortName: 'b', industry: '01', size: '0001', logo: 'c' }
const rest = { description: 'd', address: 'e', site: 'f', images: ['g'], certification: ['h'] }

test.each([
  [{}, 0, 0],
  [{ ...basics, size: '', ...rest }, 4, 80],
  [{ ...basics, images: [], certification: [] }, 5, 20],
  [{ ...basics, ...rest }, 5, 100],
])('filledBasics() and score() measure the completeness of the company %j', (company, filled, worth) => {
  expect([filledBasics(company), score(company)]).toEqual([filled, worth])
})

test('ownCompany.change() rejects and keeps the old value if the server has not saved the field', async () => {
  appModel.user.card = { company: 'c1' }
  server.answers = { '/api/company/get': { _id: 'c1', site: 'old' }, '/api/company/update': {} }
  await ownCompany.load()
  await expect(ownCompany.change({ site: 'new' })).rejects.toThrow('更新失败')
  expect(ownCompany.record?.site).toBe('old')
})

test('ownCompany.change() shows a saved field at once, and an older reply does not undo it', async () => {
  appModel.user.card = { company: 'c1' }
  let answer = (_: object) => {}
  server.answers['/api/company/get'] = () => new Promise(done => (answer = done))
  server.answers['/api/company/update'] = { _id: 'c1' }
  const first = ownCompany.load()
  answer({ _id: 'c1', site: 'old', address: 'here' })
  await first
  const late = ownCompany.load()
  await ownCompany.change({ site: 'new' })
  answer({ _id: 'c1', site: 'old' })
  await late
  expect(ownCompany.record).toEqual({ _id: 'c1', site: 'new', address: 'here' })
  appModel.user.card = { company: 'c2' }
  expect(ownCompany.record).toBeUndefined()
})

test('ownCompany.load() shows the first of two replies at once, but none that is older than the shown one', async () => {
  appModel.user.card = { company: 'c3' }
  const replies: ((company: object) => void)[] = []
  server.answers['/api/company/get'] = () => new Promise(done => replies.push(done))
  const loads = [ownCompany.load(), ownCompany.load(), ownCompany.load()]
  const shown: unknown[] = []
  for (const index of [1, 0, 2]) {
    replies[index]?.({ _id: 'c3', site: `of ${index}` })
    await loads[index]
    shown.push(ownCompany.record?.site)
  }
  expect(shown).toEqual(['of 1', 'of 1', 'of 2'])
})
