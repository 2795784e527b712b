import { PhoneLineModel } from '#/components/PhoneLine/PhoneLineModel'
import { emitter, i, nav, toast } from '#/core/ServiceHub'
import { requestCode } from '#/core/signin/codes'
import { appModel } from '#/core/store/AppModel'
import { legalPages } from '#/core/tool'

export class SignUpModel extends PhoneLineModel {
  open() {
    emitter.emit('hideInitPage')
    void this.locateAnew()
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

  onPrivacyPress = () => legalPages.show('privacy_jp')
  onLicensePress = () => legalPages.show('license_jp')
}
