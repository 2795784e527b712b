import { PhoneLineModel } from '#/components/PhoneLine/PhoneLineModel'
import { router } from '#/core/router/router'
import { CONFIG, emitter, i, nav, toast } from '#/core/ServiceHub'
import { requestCode } from '#/core/signin/codes'
import { appModel } from '#/core/store/AppModel'

const show = (page: string) => router.open('webview', { url: `${CONFIG.HOST}/static/html/${page}.html` })

export class SignUpModel extends PhoneLineModel {
  open() {
    emitter.emit('hideInitPage')
    void this.init()
  }

  async init() {
    await appModel.initPosition()
    await this.locate()
  }

  onRangePress = () => this.chooseRegion()

  onNextPress = () => {
    if (!this.phone) return toast.show(i('请输入您的手机号'))
    void requestCode(this.number, 'signup')
  }

  onSignIn = () => {
    appModel.user.mod = ''
    void nav.go('signIn')
  }

  onPrivacyPress = () => show('privacy_jp')
  onLicensePress = () => show('license_jp')
}
