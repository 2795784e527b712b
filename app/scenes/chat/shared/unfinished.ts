import type { ItCaseCard, JobCard, StoredEntry, TalentCard } from '#/core/im/messages'
import { onDevice } from '#/core/storage/onDevice'
import { appModel } from '#/core/store/AppModel'

/** Something that was sent and may have arrived, though nobody has confirmed it. */
interface Unconfirmed {
  /** The newest message of the conversation before it: what has arrived stands above that one. */
  after?: string
}
export interface UnconfirmedText extends Unconfirmed {
  text: string
}
export interface WaitingCard extends Unconfirmed {
  card: JobCard | ItCaseCard | TalentCard
  isTalent?: boolean
  /** The id of the greeting that follows it. */
  greet?: string
  /** How often it did not go out. */
  failures?: number
}

/** What the device keeps of a conversation beside its messages. */
export interface Unfinished {
  /** All that is written, with the texts that were sent and have not gone out. */
  text?: string
  leaving?: UnconfirmedText
  cards?: readonly WaitingCard[]
}

export const unfinishedWith = (peer: string) => {
  const me = appModel.user._id ?? ''
  const record = onDevice.unsent(me, peer)
  return {
    read: record.read,
    /** Whoever has left the device leaves nothing more on it. */
    async change(change: (kept: Unfinished) => Unfinished) {
      if (appModel.user._id === me) await record.update(kept => ({ ...kept, ...change(kept) }))
    },
  }
}

/** What came into a conversation, the newest first, since something was sent. */
export const since = (list: readonly StoredEntry[], { after }: Unconfirmed) => {
  const at = list.findIndex(({ id }) => id === after)
  return list.slice(0, at < 0 ? 20 : at)
}
