import { nav } from '#/core/ServiceHub'
import { ask } from '#/core/tool'
import { flushPromises } from '#/testing/flushPromises'
import { server } from '#/testing/server'
import { type CardWithCompany, CompanyNameV2Model } from './CompanyNameV2Model'

jest.mock('#/core/feedback/ask', () => ({ ask: jest.fn(async () => true) }))

test('CompanyNameV2Model asks before a company is created again under another spelling', async () => {
  const opened = jest.spyOn(nav, 'go').mockImplementation()
  const known = { _id: 'c', name: 'カガリ株式会社', shortName: 'カガリ' }
  server.answers['/api/company/cardCompanyList'] = { items: [known, { _id: 'd', name: 'カガリ商事' }], totalItems: 2 }
  const model = new CompanyNameV2Model({ cardModel: { companyId: '', companyName: '' } as CardWithCompany })
  const stop = model.list.follow()
  for (const text of ['カガリ', '(株)ｶｶﾞﾘ', '株式会社 カガリ', 'カガリ物流']) {
    model.onCompanyChangeText(text)
    await flushPromises(350)
    await model.onPressSelectCompanyIndustry()
  }
  expect(opened.mock.calls.map(([scene]) => scene)).toEqual([...Array(3).fill('joinCompanyV2'), 'industryV2'])
  expect(jest.mocked(ask)).toHaveBeenCalledTimes(3)
  stop()
})
