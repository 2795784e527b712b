import { observable } from 'mobx'
import { PhoneLineModel } from '#/components/PhoneLine/PhoneLineModel'
import { i, toast } from '#/core/ServiceHub'
import { signIn } from '#/core/signin/signIn'

export class PasswordModel extends PhoneLineModel {
  @observable accessor password = ''
  @observable accessor email = ''
  /** Kind of user name. */
  @observable accessor mode: 'phone' | 'email' = 'phone'
  @observable accessor isAgree = false

  open() {
    void this.locate()
  }

  onPasswordChange = (text: string) => {
    this.password = text
  }
  onEmailChange = (text: string) => {
    this.email = text
  }
  onClearEmailPress = () => {
    this.email = ''
  }
  onAgreeHeGui = (checked: boolean) => {
    this.isAgree = checked
  }
  onEmailLoginPress = () => {
    this.mode = 'email'
  }
  onPhoneLoginPress = () => {
    this.mode = 'phone'
  }

  onNextPress = () => (this.missing ? toast.show(this.missing) : void this.enter())

  private get missing() {
    if (!this.isAgree) return '请选择同意用户协议和隐私政策'
    if (this.mode === 'phone' && !this.phone) return '请输入您的手机号'
    if (this.mode === 'email' && !this.email) return '请输入您的邮箱地址'
    return this.password ? undefined : i('请输入您的密码')
  }

  private enter() {
    const { mode, number: phone, email, password } = this
    return signIn({ kind: 'password', mode, phone, email, password })
  }
}
