import { net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'

/** The warning of fraud stands above a chat until it is closed, once in each launch. */
export const fraudNotice = {
  get isShown() {
    return Boolean(appModel.user.phone && net.cookie && appModel.showRemind.FraudPrevention)
  },
  close() {
    appModel.showRemind = { ...appModel.showRemind, FraudPrevention: false }
  },
}
