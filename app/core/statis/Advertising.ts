import { CONST, log } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { attribution } from '#/platform/attribution'

const noted = (what: string, work: Promise<unknown>) =>
  void work.then(
    answer => log.debug(what, answer ?? 'done'),
    failure => log.debug(what, failure),
  )

/** Tells the attribution service what became of an install; nobody waits for it. */
export const advertising = {
  init() {
    const { DEVKEY: key, APPID: appId, ISDEBUG: debug } = CONST.APPSFLYER
    noted('attribution', attribution.start({ key, appId, debug, heard: log.debug }))
  },

  /** The service's id of this install: nothing at first, kept with the person once the service has told it. */
  getAppsFlyerUid() {
    const known = appModel.user.appsFlyerUid
    const keep = (id: string) => (appModel.user.appsFlyerUid = id)
    if (!known) noted('AppsFlyerUID:', attribution.id().then(keep))
    return known
  },

  setUserIdInAppFlyer: (id: string) => noted('attribution person', attribution.setPerson(id)),

  setLogEvent(name: string, values: object = { AppsFlyerUID: advertising.getAppsFlyerUid() }) {
    noted(`attribution ${name}`, attribution.event(name, values))
  },
}
