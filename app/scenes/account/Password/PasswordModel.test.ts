import { toast } from '#/core/ServiceHub'
import { signIn } from '#/core/signin/signIn'
import { recordDurationOfUsed, throttle } from '#/core/tool'
import { settled } from '#/testing/settled'
import { PasswordModel } from './PasswordModel'

jest.mock('#/core/signin/signIn', () => ({ signIn: jest.fn() }))

const told = jest.spyOn(toast, 'show').mockImplementation()
const started = jest.spyOn(recordDurationOfUsed, 'startRecord').mockImplementation()
beforeEach(() => {
  throttle.last = 0
})

test('the form says what is missing one by one, then sends what was typed in either way', () => {
  const model = new PasswordModel()
  const steps = [
    () => {},
    () => model.onAgreeHeGui(true),
    () => model.onEmailLoginPress(),
    () => model.onEmailChange('a@b.jp'),
    () => model.onPasswordChange('kivo2468'),
  ]
  for (const step of steps) {
    step()
    model.onNextPress()
  }
  expect(told.mock.calls.flat()).toEqual([
    '请选择同意用户协议和隐私政策',
    '请输入您的手机号',
    '请输入您的邮箱地址',
    '请输入您的密码',
  ])
  const sent = { kind: 'password', mode: 'email', phone: '81', email: 'a@b.jp', password: 'kivo2468' }
  expect(jest.mocked(signIn).mock.calls).toEqual([[sent]])
})

test.each([
  ['jobhunt', Promise.resolve(), 1],
  ['jobhunt', new Promise(() => {}), 0],
  ['recruit', Promise.resolve(), 0],
] as const)('the time of a %s counts once the screen that opened has answered', async (identity, answer, times) => {
  started.mockClear()
  jest.mocked(signIn).mockResolvedValue({ user: { setting: { identity } }, answer } as never)
  const model = new PasswordModel()
  Object.assign(model, { isAgree: true, phone: '90', password: 'x' })
  model.onNextPress()
  await settled()
  expect(started).toHaveBeenCalledTimes(times)
})
