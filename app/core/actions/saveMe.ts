import { net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import type { ServerUser, UserChanges } from '#contract'

/** "setting.sound" changes one entry and leaves the others as another phone has them. */
const changed = (user: Partial<ServerUser>, changes: UserChanges): Partial<ServerUser> => {
  const known = { ...user }
  for (const [name, value] of Object.entries(changes)) {
    const [field = '', entry] = name.split('.')
    Reflect.set(known, field, entry ? { ...Reflect.get(known, field), [entry]: value } : value)
  }
  return known
}

interface Way {
  /** Whether the person waits for it. */
  waiting?: boolean
  /** Another request than the usual one. */
  ask?: (id: string) => Promise<unknown>
}

/** Changes the signed-in person: on the server, then in the app and on the device. Only what was changed is handed over. */
export const saveMe = async (changes: UserChanges, { waiting = true, ask }: Way = {}) => {
  const id = appModel.user._id ?? ''
  await (ask ? ask(id) : net.put('/api/user/update', { id, data: changes }, waiting))
  await appModel.save({ user: changed(appModel.user, changes) })
}
