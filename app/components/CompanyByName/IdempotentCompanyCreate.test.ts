import { appModel } from '#/core/store/AppModel'
import { server } from '#/testing/server'
import { IdempotentCompanyCreate } from './IdempotentCompanyCreate'

test('IdempotentCompanyCreate: a retry never overwrites a company of the same name of another user', async () => {
  appModel.user = { _id: 'me' }
  const company = new IdempotentCompanyCreate()
  server.answers['/api/company/add'] = new Error('no answer')
  await expect(company.save({ name: '远桥' })).rejects.toThrow()
  server.answers = { '/api/company/get': { _id: 'theirs', createBy: 'other' }, '/api/company/add': { _id: 'mine' } }
  await company.save({ name: '远桥物流' })
  expect(server.sent.at(-1)).toEqual(['POST /api/company/add', { data: { name: '远桥物流' } }])
})
