import { appModel } from '#/core/store/AppModel'
import { server } from '#/testing/server'
import { ownCompany } from '../shared/OwnCompany'
import { ReceiveAttachV2Model } from './ReceiveAttachV2Model'
import { arrivalOf, shortened } from './received'

const now = new Date(2026, 0, 10, 12).getTime()
const hour = 3600_000

test.each([
  [0.5, '刚刚收到', true],
  [5.33, '5小时前', true],
  [23.67, '24小时前', true],
  [24, '24小时前', false],
  [30, '1月9日', false],
  [24 * 12, '25年12月29日', false],
])('arrivalOf(): a resume that came %s hours ago is "%s"', (hours, createAtDesc, isNewSend) => {
  const time = new Date(now - hours * hour).toISOString()
  expect(arrivalOf(time, now)).toEqual({ createAtDesc, isNewSend })
})

test('shortened() cuts names of more than eight characters', () => {
  expect([shortened('アレクサンドラ・李'), shortened('アレクサンドラ李')]).toEqual([
    'アレクサンドラ・...',
    'アレクサンドラ李',
  ])
})

test.each([
  ['me', true],
  ['colleague', false],
])('ReceiveAttachV2Model: in a company created by %s, recommended resumes are shown: %s', async (createBy, isShown) => {
  appModel.user = { _id: 'me', card: { company: 'c' } }
  server.answers['/api/company/get'] = { _id: 'c', createBy }
  await ownCompany.load()
  expect(new ReceiveAttachV2Model().isCompanyManager).toBe(isShown)
})
