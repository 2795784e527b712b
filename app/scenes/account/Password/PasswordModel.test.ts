import { toast } from '#/core/ServiceHub'
import { signIn } from '#/core/signin/signIn'
import { PasswordModel } from './PasswordModel'

jest.mock('#/core/signin/signIn', () => ({ signIn: jest.fn() }))

const told = jest.spyOn(toast, 'show').mockImplementation()

test('PasswordModel asks for missing fields one by one, then signs in', () => {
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

test('PasswordModel sends a corrected password at once', async () => {
  jest.mocked(signIn).mockClear()
  const model = new PasswordModel()
  Object.assign(model, { isAgree: true, phone: '90' })
  for (const password of ['wrong', 'right']) {
    model.onPasswordChange(password)
    model.onNextPress()
  }
  expect(signIn).toHaveBeenCalledTimes(2)
})
