import { deviceStore } from '#/core/storage/deviceStore'
import type { Unconfirmed, Unsent } from '#/core/storage/records/chat'
import type { StoredEntry } from '#/core/storage/records/messages'
import { appModel } from '#/core/store/AppModel'

export const unsentTo = (peer: string) => {
  const me = appModel.user._id ?? ''
  const record = deviceStore.unsent(me, peer)
  return {
    read: record.read,
    /** Does nothing after the user has signed out, so that no data stays on the device. */
    async change(change: (kept: Unsent) => Unsent) {
      if (appModel.user._id === me) await record.update(kept => ({ ...kept, ...change(kept) }))
    },
  }
}

/** New messages since something was sent, the newest first. */
export const since = (list: readonly StoredEntry[], { after }: Unconfirmed) => {
  const at = list.findIndex(({ id }) => id === after)
  return list.slice(0, at < 0 ? 20 : at)
}
