import { mapValues } from 'es-toolkit/object/mapValues'
import { isPlainObject } from 'es-toolkit/predicate/isPlainObject'
import { delay } from 'es-toolkit/promise/delay'
import { OVERLAY_TIMEOUT_MS } from '#/core/feedback/LoadingOverlay'
import { net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { createMutex } from '#/core/utils/createMutex'
import type { ServerUser } from '#contract'
import { fetchOwnUser } from './fetchOwnUser'

/** What changes of a person; of a group such as `setting` only the entries that change. */
type MyChanges = {
  [Field in keyof ServerUser]?: ServerUser[Field] extends object ? Partial<ServerUser[Field]> : ServerUser[Field]
}

interface Way {
  /** Whether the person waits for it. */
  waiting?: boolean
  /** Another request than the usual one. */
  ask?: (id: string, data: Partial<ServerUser>) => Promise<unknown>
}

/** The changed fields; a group is whole, with all that the record has of it. */
const laidOver = (user: Partial<ServerUser>, changes: MyChanges): Partial<ServerUser> =>
  mapValues(changes, (value, field) => (isPlainObject(value) ? { ...Object(user[field]), ...value } : value))

/** A mutex against a race: two switches turned at once would each send the other one's old value. */
const turns = createMutex()
/** A change whose answer is lost, as when a phone changes its network, holds up the others no longer than a timeout. */
const inTurn = (work: () => Promise<void>) =>
  new Promise<void>((done, failed) => {
    void turns(() => Promise.race([work().then(done, failed), delay(OVERLAY_TIMEOUT_MS)]))
  })

/**
 * Changes the signed-in person: on the server, then in the app and on the device. The server takes a group whole, so it
 * is read first: what another phone has changed in it stays.
 */
export const updateOwnUser = (changes: MyChanges, { waiting = true, ask }: Way = {}) => {
  const { _id: id = '' } = appModel.user
  // A race: somebody else may have signed in since.
  const isStill = () => (appModel.user._id ?? '') === id
  const hasGroup = Object.values(changes).some(isPlainObject)
  const save = async () => {
    if (!isStill()) return
    const data = laidOver(hasGroup ? await fetchOwnUser(waiting) : {}, changes)
    await (ask ? ask(id, data) : net.put('/api/user/update', { id, data }, waiting))
    if (isStill()) await appModel.save({ user: { ...appModel.user, ...laidOver(appModel.user, changes) } })
  }
  return hasGroup ? inTurn(save) : save()
}
