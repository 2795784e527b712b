import { UserBehaviorLog } from '#/core/behavior/UserBehaviorLog'
import { recordDurationOfUsed } from '#/core/behavior/usageTime'
import { CONST } from '#/core/CONST'
import { clearChat, initInforBadge } from '#/core/im/badges'
import { im } from '#/core/im/ImClient'
import { localTableData } from '#/core/local/LocalTableData'
import { net } from '#/core/net/NetClient'
import { clear, clearFilter, clearUser } from '#/core/net/storedSession'
import { state } from '#/core/state/AppState'
import { deviceStore, ownerOf, removeStored } from '#/core/storage/deviceStore'
import { ClearCache } from '#/platform/cache'
import { restorableFormStore } from '#/platform/restorableFormStore'

/** Whether a key of the device's store is one of the lists or counts of messages, whosever it is. */
const isOfChats = (key: string) => key.includes(CONST.KEY_MSG) || key.includes(CONST.KEY_UNREAD)
/** What was written and has not gone out: nobody else has it. */
const isUnsent = (key: string) => key.includes(CONST.KEY_UNSENT)

/** What the device holds of a person, here and in its store. */
const steps = {
  /** The stored session and user record. */
  session: () => clear(),
  /** The session that requests carry. */
  client: async () => net.clear(),
  /** The person of this launch: a guest takes the place. */
  user: async () => {
    await clearUser()
    await restorableFormStore.write([])
    await removeStored(key => key.startsWith('unsaved'))
  },
  /** The person's conversations and unread counts. */
  chats: () => clearChat(),
  /** What of them can be had again from the server. */
  readChats: () => removeStored(key => isOfChats(key) && !isUnsent(key)),
  /** What anybody who has used this device was told on it. */
  allChats: () => removeStored(isOfChats),
  /** The count of comments and likes, which without a session is none. */
  feedBadge: () => initInforBadge(),
  /** The connection over which messages come. */
  messaging: async () => im.destroy(),
  /** What the lists were filtered by. */
  filters: () => clearFilter(),
  /** What was chosen before there was an account. */
  guest: () => localTableData.clearAll(),
  /** A registration that was begun and not ended. */
  registration: async () => {
    await deviceStore.registration.remove()
    await deviceStore.registrationStep.remove()
  },
  /** The person's own phrases for the chat. */
  phrases: async () => {
    const { _id: me } = state.user
    const own = [`${CONST.KEY_COMMON}-${me}`, `${CONST.BTB_KEY_COMMON}-${me}`]
    await removeStored(key => own.includes(key))
  },
  /** Resumes and pictures that were fetched or made ready to be sent. */
  files: async () => ClearCache.clearAppCache(() => {}),
  /** What a seeker has done with the app, and what was recommended for it. */
  behaviour: async () => {
    await recordDurationOfUsed.addUseTime()
    await UserBehaviorLog.clearAll()
  },
}
export type Forgotten = keyof typeof steps

/** Clears a person's data from the device: the named steps, one after another. */
export const clearUserData = async (...order: Forgotten[]) => {
  for (const step of order) await steps[step]()
}

/** Whoever was at this device before may have left without signing out: their session was over, or they began anew. */
export const forgetOthers = async (me: string) => {
  await removeStored(key => (ownerOf(key) ?? me) !== me)
  await restorableFormStore.write(restorableFormStore.read().filter(({ user }) => user === me))
  if ((await deviceStore.registration.read()).owner !== me) await clearUserData('registration')
  if (state.user._id === me) return
  await UserBehaviorLog.clearAll()
  await clearUserData('files')
  // A guest who signs in is nobody else: the lists stay as they were narrowed.
  if (state.user._id) await clearUserData('filters')
}
