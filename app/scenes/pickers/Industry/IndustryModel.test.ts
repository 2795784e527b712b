import { emitter, localTableData, nav, net, toast } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { IndustryTable } from '#/data/IndustryTable'
import { NetworkError } from '#/platform/sendRequest'
import { server } from '#/testing/server'
import { IndustryV2Model } from '../IndustryV2/IndustryV2Model'
import type { PickerParams } from '../scenes'
import { IndustryModel } from './IndustryModel'

const [services, it, agency, estate] = IndustryTable.all
const keys = (model: { selected: readonly { key: string }[] }) => model.selected.map(({ key }) => key).join()
const pressed = <Model extends { onPress: (industry: (typeof IndustryTable.all)[number]) => void }>(model: Model) => {
  for (const industry of [services, it, agency, estate]) if (industry) model.onPress(industry)
  return model
}

const told: unknown[] = []
beforeEach(() => {
  jest.restoreAllMocks()
  told.length = 0
  server.asked = []
  jest.spyOn(toast, 'show').mockImplementation(text => void told.push(text))
  jest.spyOn(nav, 'cancel').mockImplementation(() => void told.push('closed'))
  const ok = (...answer: unknown[]) => void told.push(answer)
  jest.spyOn(nav, 'of').mockReturnValue({ isOpen: true, ok, cancel: jest.fn() })
  jest.spyOn(nav, 'go').mockImplementation(async (...scene) => void told.push(scene))
  jest.spyOn(emitter, 'emit').mockImplementation((...event) => void told.push(event.join()))
})

test.each<[string, Partial<PickerParams<'industry'>>, string | string[], string, string]>([
  ['one industry for a recruiter', { mod: 'recruit' }, '01', '01', '07'],
  ['three industries, two selected before', {}, ['16', '01'], '01,16', '14,07'],
  ['three industries, none selected before', {}, '', '', '14,01,16'],
])('IndustryModel keeps to its limit, and returns the selection once: %s', (_, mod, industryKey, before, after) => {
  const setIndustry = jest.fn()
  const model = new IndustryModel({ ...mod, fromModel: { industryKey, setIndustry } } as PickerParams<'industry'>)
  expect(keys(model)).toBe(before)
  expect(keys(pressed(model))).toBe(after)
  void model.onSavePress()
  void model.onSavePress()
  expect([setIndustry.mock.calls.length, told]).toEqual([1, ['closed']])
})

test('IndustryModel requires at least one industry', () => {
  const setIndustry = jest.fn()
  void new IndustryModel({ fromModel: { company: { industry: '' }, setIndustry } }).onSavePress()
  expect([setIndustry.mock.calls, told]).toEqual([[], ['请选择公司行业']])
})

test('IndustryV2Model passes a new company with its industry to the business card', () => {
  const setCompNameV2 = jest.fn()
  const model = new IndustryV2Model({
    mod: 'recruit',
    fromModel: {},
    companyName: '新公司',
    cardModel: { setCompNameV2 },
  })
  model.onPressAddCompanyV2()
  expect(told).toEqual(['请选择公司行业'])
  if (it) model.onPress(it)
  model.onPressAddCompanyV2()
  const blank = { size: '', shortName: '', certification: [], status: '0' }
  expect(setCompNameV2).toHaveBeenCalledWith({ logo: 'industry01', name: '新公司', industry: '01', ...blank })
})

describe('first job wish', () => {
  const initData = { position: '0101', place: ['130001', '', ''] }
  const wish = { ...initData, industry: ['14'], deviceId: 'd' }
  const confirmed = async (mod: 'first' | 'positionDetail', user: object) => {
    appModel.user = { deviceId: 'd', setting: { identity: 'jobhunt' }, ...user }
    await localTableData.clearAll()
    await localTableData.add('chanel', { line: 'old' })
    const model = new IndustryModel({ mod, initData })
    if (services) model.onPress(services)
    await model.onSavePress()
  }

  test('IndustryModel stores the first job wish of a guest on the device, in place of a former one', async () => {
    await confirmed('first', {})
    const { user, hope, chanel } = await localTableData.getAll()
    const setting = { identity: 'jobhunt', job: 'employee' }
    expect(user).toMatchObject([{ setting, active: true, employee: true }])
    expect([hope, chanel]).toEqual([[{ ...wish, _id: expect.any(String), user: user[0]?._id }], []])
    expect(server.asked).toEqual([])
    expect(told).toEqual(['perfect', ['personJobHunt', { kind: 'employee' }], 'jobhuntKind,employee'])
  })

  test('IndustryModel sends the first job wish of a seeker, and returns to the position', async () => {
    let sent: unknown
    server.answers['/api/account/saveInitData'] = (body: unknown) => {
      sent = body
      return { name: '王' }
    }
    await confirmed('positionDetail', { _id: 'me', phone: '81' })
    expect(sent).toMatchObject({
      user: [{ _id: 'me', deviceId: 'device' }],
      hope: [{ ...wish, user: 'me' }],
      chanel: [],
    })
    expect(await localTableData.list('hope')).toEqual([])
    expect(appModel.user).toMatchObject({ _id: 'me', name: '王', setting: { job: 'employee' } })
    expect(told).toEqual(['perfect', [{}, 3]])
  })

  test('IndustryModel reports a failure to save the first job wish, and keeps it for another try', async () => {
    jest.spyOn(net, 'post').mockRejectedValueOnce(new NetworkError('no line'))
    await confirmed('first', { _id: 'me', phone: '81' })
    expect(told).toEqual(['无法连接网络'])
    expect(await localTableData.list('hope')).toHaveLength(1)
  })
})
