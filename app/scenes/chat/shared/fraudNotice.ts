import { appModel } from '#/core/store/AppModel'
import { signedInWithPhone } from '#/core/tool'

/** Fraud warning above a chat, shown once in each launch until it is closed. */
export const fraudNotice = {
  get isShown() {
    return signedInWithPhone() && Boolean(appModel.showRemind.FraudPrevention)
  },
  close() {
    appModel.showRemind = { ...appModel.showRemind, FraudPrevention: false }
  },
}
