import { appModel } from '#/core/store/AppModel'
import { signedInWithPhone } from '#/core/tool'

/** The warning of fraud stands above a chat until it is closed, once in each launch. */
export const fraudNotice = {
  get isShown() {
    return signedInWithPhone() && Boolean(appModel.showRemind.FraudPrevention)
  },
  close() {
    appModel.showRemind = { ...appModel.showRemind, FraudPrevention: false }
  },
}
