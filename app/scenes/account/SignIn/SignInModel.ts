import { observable } from 'mobx'
import { PhoneLineModel } from '#/components/PhoneLine/PhoneLineModel'
import { emitter, helper, i, nav, toast } from '#/core/ServiceHub'
import { requestCode } from '#/core/signin/codes'
import { signIn } from '#/core/signin/signIn'
import { appModel } from '#/core/store/AppModel'
import { type WechatAnswer, wechat } from '#/platform/wechat'

/** WeChat's error numbers for a cancelled or refused authorisation. */
const refusals = ['-2', '-4']

export class SignInModel extends PhoneLineModel {
  /** True if WeChat is installed and bound to the account. */
  @observable accessor wechat = false
  @observable accessor isAgree = false
  private wechatListener?: { remove(): void }

  open() {
    emitter.emit('hideInitPage')
    this.wechatListener = wechat.onCode(this.onWechatCode)
    void this.init()
  }

  close() {
    this.wechatListener?.remove()
  }

  async init() {
    if (appModel.user.unionid) this.wechat = await wechat.installed()
    void helper.showLocation()
    await this.locate()
  }

  onAgreeHeGui = (checked: boolean) => {
    this.isAgree = checked
  }

  onNextPress = () => {
    if (!this.isAgree) return toast.show('请选择同意用户协议和隐私政策')
    if (!this.phone) return toast.show('请输入您的手机号')
    return void requestCode(this.number, 'signin')
  }

  onPasswordLoginPress = () => void nav.go('password')

  onWechatPress = async () => {
    if (await wechat.installed()) wechat.login()
    else toast.show(i('未检测到微信App，请先安装微信App'))
  }

  private onWechatCode = async ({ code = '', error: refusal = '' }: WechatAnswer) => {
    if (refusals.includes(refusal)) return toast.show(i('授权失败'))
    await signIn({ kind: 'wechat', code })
  }
}
