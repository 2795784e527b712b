import { ask } from '#/core/feedback/ask'
import { nav, toast } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { server } from '#/testing/server'
import { ownCompany } from '../shared/OwnCompany'
import { EditCompanyModel } from './EditCompanyModel'

jest.mock('#/core/feedback/ask', () => ({ ask: jest.fn(async () => true) }))
const told = jest.spyOn(toast, 'show').mockImplementation()
const left = jest.spyOn(nav, 'cancel').mockImplementation()

test('a changed company is checked and submitted; without a change nothing is sent', async () => {
  Object.assign(appModel.user, { _id: 'me', card: { company: 'c' } })
  const names = { name: 'ABC株式会社', shortName: 'ABC', industry: '01', size: '0001' }
  server.answers['/api/company/get'] = { _id: 'c', createBy: 'me', ...names, certification: ['p'], status: '1' }
  server.answers['/api/company/update'] = ({ data }: { data: object }) => ({ _id: 'c', ...data })
  await ownCompany.load()
  const model = new EditCompanyModel()
  model.open()
  server.asked = []

  model.onEditPress()
  await model.onSavePress()
  expect([model.isEdit, server.asked]).toEqual([false, []])

  model.onEditPress()
  model.onTextChange('site', 'kivo')
  await model.onSavePress()
  model.onTextChange('address', '東京都')
  await model.onSavePress()
  expect(told.mock.calls.map(([text]) => text)).toEqual([
    '请输入公司地址',
    '公司官网格式错误,例如:https://www.example.com',
  ])
  model.onTextChange('site', '')
  await model.onSavePress()
  expect([model.isEdit, model.isUnderReview, server.asked]).toEqual([false, true, ['PUT /api/company/update']])

  // What has been saved is no longer a change to be given up.
  jest.mocked(ask).mockClear()
  model.onEditPress()
  model.exit.leave()
  await new Promise(done => setTimeout(done))
  expect([jest.mocked(ask).mock.calls.length, left.mock.calls.length]).toEqual([0, 1])
})
