import { emitter, localTableData, nav, net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'

interface First {
  /** Screen of the last picker. */
  screen: object
  kind: 'employee' | 'arbeit'
  /** Adds the choice to the guest's records. */
  add: (user: string) => Promise<unknown>
  /** Returns to the screen that required it; by default the matching list opens. */
  answer?: (place: ReturnType<typeof nav.of>) => void
}

/** Saves a seeker's first wish or subscription: for guests on the device until the sign-up, otherwise on the server. */
export const saveFirst = async ({ screen, kind, add, answer }: First) => {
  const { user } = appModel
  const { _id, deviceId } = user
  await localTableData.clearAll()
  const setting = { ...user.setting, job: kind }
  user.setting = setting
  const guest = await localTableData.add('user', { _id, setting, deviceId, active: true, [kind]: true })
  await add(guest._id)

  if (user.phone) {
    const kept = await net.post('/api/account/saveInitData', await localTableData.getAll())
    await localTableData.clearAll()
    await appModel.save({ user: { ...appModel.user, ...(kept instanceof Object && kept) } })
  }

  emitter.emit('perfect')
  const place = nav.of(screen)
  if (answer) return answer(place)
  if (place.isOpen) void nav.go('personJobHunt', { kind })
  emitter.emit('jobhuntKind', kind)
}
