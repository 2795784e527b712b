import { CONST } from '#/core/CONST'
import { Log } from '#/core/log/Log'
import { state } from '#/core/state/AppState'
import { attribution } from '#/platform/attribution'

const noted = (what: string, work: Promise<unknown>) =>
  void work.then(
    answer => Log.debug(what, answer ?? 'done'),
    failure => Log.debug(what, failure),
  )

/** Reports installs to the attribution service. Fire and forget. */
export const advertising = {
  init() {
    const { DEVKEY: key, APPID: appId, ISDEBUG: debug } = CONST.APPSFLYER
    noted('attribution', attribution.start({ key, appId, debug, onData: Log.debug }))
  },

  /** The service's id of this install; undefined until the service has returned it, then stored. */
  getAppsFlyerUid() {
    const known = state.user.appsFlyerUid
    const keep = (id: string) => (state.user.appsFlyerUid = id)
    if (!known) noted('AppsFlyerUID:', attribution.id().then(keep))
    return known
  },

  setUserIdInAppFlyer: (id: string) => noted('attribution person', attribution.setPerson(id)),

  setLogEvent(name: string, values: object = { AppsFlyerUID: advertising.getAppsFlyerUid() }) {
    noted(`attribution ${name}`, attribution.event(name, values))
  },
}
