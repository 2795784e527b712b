import { itCaseCard, jobCard } from './cards'

test('jobCard() and itCaseCard() contain all fields of the position, and its recruiter', async () => {
  jest.useFakeTimers({ now: new Date(2026, 4, 3, 10, 30) })
  const said = { _id: 'p', name: '店长', bonus: true, city: '东京', station: '新宿駅', line: '山手线', salary: '30万' }
  const asked = { jobContent: '销售', project: 'EC', updateDate: '今天', experience: '3年', workSystem: '' }
  const of = { boss: '周', bossAvatar: 'face', time: expect.any(String) }
  const job = { ...said, ...asked, type: '0', bossName: '周', bossAvatar: 'face', language: { japanese: 'N2' } }
  expect(jobCard({ ...job, workSystem: false })).toEqual({
    ...said,
    ...asked,
    ...of,
    positionType: '0',
    japanese: 'N2',
  })

  const itCase = {
    _id: 'c',
    name: '基盤',
    boss: 'recruiter',
    bossName: '周',
    bossAvatar: 'face',
    detail: ['设计', '测试'],
  }
  const card = { _id: 'c', name: '基盤', datatype: '2', bossId: 'recruiter', jobContent: '设计', ...of }
  expect(await itCaseCard(itCase)).toMatchObject(card)
})
