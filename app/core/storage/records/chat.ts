import type { ItCaseCard, JobCard, TalentCard } from './messages'

/** Something that was sent and may have arrived, though nobody has confirmed it. */
export interface Unconfirmed {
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

/** A photo that has not gone out. */
export interface WaitingPhoto {
  /** Its small copy on the device. */
  path: string
  mime: string
  /** Its file id, if it was uploaded. */
  id: string
}

/** What the device keeps of a conversation beside its messages. */
export interface Unsent {
  /** All that is written, with the texts that were sent and have not gone out. */
  text?: string
  /** A text that was sent and has not been confirmed. */
  leaving?: UnconfirmedText
  cards?: readonly WaitingCard[]
  photos?: readonly WaitingPhoto[]
}

/** A short text that goes into a message with one tap. */
export interface QuickPhrase {
  /** Four digits. */
  key: string
  value: string
}
