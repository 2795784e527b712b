import { router } from '#/core/router/router'
import { nav, toast } from '#/core/ServiceHub'
import { requestCode } from '#/core/signin/codes'
import { signIn } from '#/core/signin/signIn'
import { appModel } from '#/core/store/AppModel'
import { channel } from '#/platform/channel'
import { backFromSignIn } from '../shared/backFromSignIn'
import { SignInModel } from './SignInModel'

jest.mock('#/core/signin/codes', () => ({ requestCode: jest.fn() }))
jest.mock('#/core/signin/signIn', () => ({ signIn: jest.fn() }))

const told = jest.spyOn(toast, 'show').mockImplementation()

test('SignInModel asks for missing fields one by one, then requests a code', () => {
  const model = new SignInModel()
  model.onNextPress()
  model.onAgreeHeGui(true)
  model.onNextPress()
  expect(told.mock.calls.flat()).toEqual(['请选择同意用户协议和隐私政策', '请输入您的手机号'])

  model.onPhoneChange('9012345678')
  model.onNextPress()
  expect(jest.mocked(requestCode).mock.calls).toEqual([['819012345678', 'signin']])
})

test('SignInModel signs in with a code from WeChat while it is open, and shows a refusal', async () => {
  told.mockClear()
  const model = new SignInModel()
  jest.spyOn(model, 'init').mockResolvedValue()
  model.open()
  channel.send('wechat-code', { error: '-4' })
  expect(told).toHaveBeenCalledWith('授权失败')
  channel.send('wechat-code', { code: 'wx' })
  model.close()
  channel.send('wechat-code', { code: 'late' })
  expect(jest.mocked(signIn).mock.calls).toEqual([[{ kind: 'wechat', code: 'wx' }]])
})

test.each([
  ['init', undefined, false, false, 'to the choice'],
  ['init', '819012345678', false, false, 'none'],
  ['init', '819012345678', true, false, 'back'],
  [undefined, undefined, true, false, 'back'],
  [undefined, '819012345678', false, true, 'none'],
])('sign-in back button with mod %s, phone %s, above the tabs %s, locked %s: %s', (mod, phone, tabs, lock, way) => {
  jest.spyOn(router, 'isOnStack').mockReturnValue(tabs)
  appModel.user = { mod, phone }
  const out = backFromSignIn(lock)
  expect(out === nav.cancel ? 'back' : out ? 'to the choice' : 'none').toBe(way)
})
