import { helper, nav } from '#/core/ServiceHub'
import { PhoneLineModel } from './PhoneLineModel'

jest.mock('#/core/ServiceHub', () => ({
  CONST: { REGION: { JP: '81' } },
  helper: { getRegion: jest.fn() },
  nav: { go: jest.fn() },
}))
jest.mock('#/core/store/AppModel', () => ({ appModel: { initPosition: jest.fn() } }))

test.each([
  ['090-1234-5678', '8109012345678'],
  ['+81 90 1234 5678', '819012345678'],
  ['123456789012', '8112345678901'],
])('%s becomes %s', (typed, number) => {
  const model = new PhoneLineModel()
  model.onPhoneChange(typed)
  expect(model.number).toBe(number)
})

test('the position proposes a region until the person has chosen one', async () => {
  const model = new PhoneLineModel()
  jest.mocked(helper.getRegion).mockResolvedValue('86')
  jest.mocked(nav.go).mockResolvedValueOnce({ region: '852' })
  await model.onRegionPress()
  expect(nav.go).toHaveBeenCalledWith('region', { localCode: '86' })
  await model.onRegionPress()
  await model.locate()
  expect(nav.go).toHaveBeenLastCalledWith('region', { localCode: '852' })
  expect(model.region).toBe('852')
})
