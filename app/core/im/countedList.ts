import { deviceStore } from '#/core/storage/deviceStore'
import type { StoredEntry } from '#/core/storage/records/messages'
import { countAlong } from './unreadMap'

/**
 * A conversation whose unread count is stored in the same atomic write: a window that is closed meanwhile has written
 * both or neither.
 */
export const countedList = (me: string, peer: string) => {
  const list = deviceStore.messages(me, peer)
  return {
    read: list.read,
    add(choose: (entries: readonly StoredEntry[]) => StoredEntry[]) {
      let change: ReturnType<Parameters<typeof countAlong>[2]> = { added: [], older: [] }
      return list.add(
        entries => {
          const added = choose(entries)
          change = { added, older: entries }
          return added
        },
        countAlong(me, peer, () => change),
      )
    },
  }
}
