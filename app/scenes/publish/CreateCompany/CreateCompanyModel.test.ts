import { router } from '#/core/router/router'
import { nav, net, toast } from '#/core/ServiceHub'
import { ask } from '#/core/tool'
import { flushPromises } from '#/testing/flushPromises'
import { server } from '#/testing/server'
import { CreateCompanyModel } from './CreateCompanyModel'

jest.mock('#/core/feedback/ask', () => ({ ask: jest.fn(async () => true) }))
const told = jest.spyOn(toast, 'show').mockImplementation()
const photo = async () => ({ path: 'a', mime: 'image/jpeg' })
const back = jest.spyOn(router, 'backTo').mockImplementation()

test.each([
  ['株式会社 テスト(株)', 'テスト'],
  ['（株）サンプル　商事', 'サンプル商事'],
  ['日本株価研究所', '日本株価研究所'],
])('CreateCompanyModel: the short name suggested for %s is %s', (name, short) => {
  const model = new CreateCompanyModel({ cardModel: { setCompName: jest.fn() } })
  model.onNameChange(name)
  expect(model.suggestName).toBe(short)
})

test('CreateCompanyModel creates a company once it is complete, and passes it to the card', async () => {
  const setCompName = jest.fn()
  const model = new CreateCompanyModel({ cardModel: { setCompName } })
  server.answers['/api/company/add'] = { _id: 'new' }
  model.onNameChange('株式会社テスト')
  await model.onNextPress()
  expect(told.mock.calls).toEqual([['请输入公司简称']])
  Object.assign(model, { shortName: 'テスト', industryKey: '15', sizeValue: '0001' })
  jest.spyOn(nav, 'go').mockResolvedValueOnce({ certification: ['paper'] } as never)
  await model.goAdvantage()
  expect(model.certification.ids).toEqual(['paper'])
  jest.mocked(ask).mockResolvedValueOnce(false)
  await model.onNextPress()
  expect(setCompName).not.toHaveBeenCalled()
  await model.onNextPress()
  expect([setCompName.mock.calls, back.mock.calls]).toEqual([[['new', '株式会社テスト']], [['card']]])

  jest.spyOn(router, 'isOnStack').mockReturnValueOnce(true)
  await model.onNextPress()
  expect(back).toHaveBeenLastCalledWith('cardV2')

  // Uploads that finish after the press are included.
  const uploads = [Promise.withResolvers<{ name: string }>(), Promise.withResolvers<{ name: string }>()] as const
  const upload = jest.spyOn(net, 'upload')
  for (const { promise } of uploads) upload.mockReturnValueOnce(promise)
  await model.ownLogo.use(photo)
  await flushPromises()
  await model.certification.add(async () => [photo])
  await flushPromises()
  const pressed = model.onNextPress()
  await flushPromises()
  for (const [at, { resolve }] of uploads.entries()) resolve({ name: ['logo', 'second'][at] ?? '' })
  await pressed
  expect(server.sent.at(-1)).toMatchObject([
    'PUT /api/company/update',
    { data: { logo: 'logo', certification: ['paper', 'second'] } },
  ])

  // Race: the user has left the form meanwhile.
  jest.spyOn(nav, 'of').mockReturnValueOnce({ isOpen: false, ok() {}, cancel() {} })
  await model.onNextPress()
  expect(setCompName).toHaveBeenCalledTimes(3)
})
