import { nav } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { wechat } from '#/platform/wechat'
import { flushPromises } from '#/testing/flushPromises'
import { server } from '#/testing/server'
import { PersonModel } from './Person/PersonModel'
import { PersonV3Model } from './PersonV3/PersonV3Model'

const share = jest.spyOn(wechat, 'share').mockImplementation(() => {})
jest.spyOn(nav, 'goLoosely').mockResolvedValue(undefined)
jest.mock('#/platform/image', () => ({ images: { base64: async () => 'picture' } }))
jest.mock('#/core/net/download', () => ({ downloadTo: async () => 'file' }))
jest.mock('#/core/feedback/ActionSheet', () => ({ ActionSheet: { ask: async () => 0 } }))

const job = (company: string, end: string) => ({ company, end, start: '2010-04', position: '0101', skill: [] })
const wish = (position: string) => ({ _id: position, position, place: ['130001'], industry: [], skillData: [] })
const detail = {
  employee: { _id: 'lin', shortName: '林女士', avatar: 'a', email: 'lin@kivo.example', emailConfirm: '1' },
  resume: {
    experience: [job('一', '2012-03'), job('二', '2014-03'), job('三', '2019-03'), job('四', '至今')],
    attach: [{}],
  },
  hope: { items: [wish('0101'), wish('1301'), wish('1302')] },
  receiveAttach: {},
}
const asked: { [path: string]: unknown } = {}

beforeEach(() => {
  jest.clearAllMocks()
  server.answers = {
    '/api/user/detail': detail,
    '/api/position/openCount': { canChat: true },
    '/api/position/isCanTalk': (query: object) => {
      asked.isCanTalk = query
      return { result: true }
    },
  }
  appModel.user = { _id: 'me', setting: { identity: 'recruit' } }
})

const received = { _id: 'r', attach: [{ id: 'f', name: '履历书.pdf', type: 'pdf', size: 3, at: '' }], resumeType: '1' }

test.each([
  ['a received file', true, {}, '2', '2', 'r'],
  ['a received file that has been replaced', true, { isReceiveAttach: false, _id: 's' }, '2', '2', 's'],
  ['no received file', false, {}, null, '1', undefined],
] as const)(
  'PersonV3Model shows the right resume file if it was opened with %s',
  async (_, isReceiveAttach, receiveAttach, before, after, id) => {
    server.answers['/api/user/detail'] = { ...detail, receiveAttach }
    const model = new PersonV3Model({ id: 'lin', isReceiveAttach, receiveAttach: received })
    expect(model.attachType).toBe(before)
    await model.open()
    expect([model.attachType, model.receiveAttach._id, model.person?.email]).toEqual([after, id, undefined])
    await model.onChatPress()
    expect(asked.isCanTalk).toMatchObject({ pageKind: '', allowCommunicateMod: 'true' })
  },
)

test('PersonModel shows three jobs until it is expanded, and the job wish of its opener first', async () => {
  const model = new PersonModel({ id: 'lin', shortName: '小林', active: '1302' })
  await model.open()
  await flushPromises()
  const companies = () => model.experience.map(({ jobCompany }) => jobCompany)
  expect([companies(), model.experienceNeedExpend]).toEqual([['四', '三', '二'], true])
  model.expandAll()
  expect([companies().length, model.experienceNeedExpend]).toEqual([4, false])
  expect(model.hope.map(({ hopePositionCode }) => hopePositionCode)).toEqual(['1302', '0101', '1301'])
  expect(model.item).toMatchObject({ sex: 'F', hasAttach: true })

  jest.spyOn(wechat, 'installed').mockResolvedValue(true)
  await model.onSharePress()
  const [scene, title, description, page] = share.mock.calls[0] ?? []
  expect([scene, title, description]).toEqual(['session', '小林: IT技術者+暂无经验+東京都', '营业'])
  expect(page).toMatch(/\/share\/person\.html\/lin$/)
})
