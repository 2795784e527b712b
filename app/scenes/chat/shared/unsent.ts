import { CONST } from '#/core/CONST'
import type { ItCaseCard, JobCard, StoredEntry, TalentCard } from '#/core/im/messages'
import { stored } from '#/core/storage/stored'
import { appModel } from '#/core/store/AppModel'

/** Something that has set out and may have arrived. */
interface Underway {
  /** The newest message of the conversation as it set out: what has arrived stands above it. */
  after?: string
}
export interface LeavingText extends Underway {
  text: string
}
export interface WaitingCard extends Underway {
  card: JobCard | ItCaseCard | TalentCard
  isTalent?: boolean
  /** The id of the greeting that follows it. */
  greet?: string
}

/** What has not gone out to a person, kept on the device until it has. */
export interface Unsent {
  /** All that is written, with the text that goes out just now. */
  text?: string
  leaving?: LeavingText
  cards?: readonly WaitingCard[]
}

export const unsentTo = (to: string) => {
  const { _id: me } = appModel.user
  const record = stored<Unsent>(`${me}-${CONST.KEY_MSG}-unsent-${to}`, () => ({}))
  return {
    read: record.read,
    /** Whoever has left the device leaves nothing more on it. */
    change: async (change: (unsent: Unsent) => Unsent): Promise<Unsent> =>
      appModel.user._id === me ? record.update(unsent => ({ ...unsent, ...change(unsent) })) : {},
  }
}

/** What came into a conversation, the newest first, since something set out. */
export const since = (list: readonly StoredEntry[], { after }: Underway) => {
  const at = list.findIndex(({ id }) => id === after)
  return list.slice(0, at < 0 ? 20 : at)
}
