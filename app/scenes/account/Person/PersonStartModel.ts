import { updateOwnUser } from '#/core/actions/updateOwnUser'
import { router } from '#/core/router/router'
import { emitter, i, localTableData, nav, net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { pressed } from '#/core/tool'

/** Choice of the kind of work that a seeker looks for. */
export class PersonStartModel {
  onEmployeePress = () => router.open('position', { mod: 'first' })

  onArbeitPress = () => {
    const none = { station: [], line: [] }
    void nav.go('areaAndTram', { data: { title: i('订阅位置'), mod: 'arbeitFirst', ...none }, reset: none })
  }

  @pressed async onITCasePress() {
    const { user } = appModel
    const mine = { condition: { deviceId: user.deviceId } }
    const guest = await localTableData.get('user', mine)
    if (guest) {
      await localTableData.update('user', { ...mine, data: { setting: { ...guest.setting, job: 'itcase' } } })
    } else {
      user.setting = { ...user.setting, job: 'itcase' }
      const { _id, setting, deviceId } = user
      await localTableData.add('user', { _id, setting, deviceId, active: true })
    }
    if (net.cookie) await updateOwnUser({ setting: { job: 'itcase' } })
    emitter.emit('reloadJobhuntList')
    if (nav.of(this).isOpen) void nav.go('personJobHunt', { kind: 'itcase' })
    emitter.emit('jobhuntKind', 'itcase')
  }
}
