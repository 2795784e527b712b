import { emitter, localTableData, nav, net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'

interface First {
  /** The screen on which it was confirmed. */
  screen: object
  kind: 'employee' | 'arbeit'
  /** Adds what was chosen to the guest tables, for the guest of this id. */
  add: (user: string) => Promise<unknown>
  /** Goes back to whoever needed it; without it the way leads to the list that fits. */
  answer?: (place: ReturnType<typeof nav.of>) => void
}

/**
 * Keeps the first thing that a seeker looks for: on the device, from where a guest takes it along to the sign-up, and
 * at once on the server for whoever has an account.
 */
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
