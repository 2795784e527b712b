import type { ItCaseCard, JobCard, TalentCard } from './messages'

/** An item that was sent but not confirmed; it may have arrived. */
export interface Unconfirmed {
  /** Newest message of the conversation before it: if this item has arrived, it follows that one. */
  after?: string
}
export interface UnconfirmedText extends Unconfirmed {
  text: string
}
export interface WaitingCard extends Unconfirmed {
  card: JobCard | ItCaseCard | TalentCard
  isTalent?: boolean
  /** Id of the greeting that follows it. */
  greet?: string
  /** Number of failed attempts. */
  failures?: number
}

/** A photo that has not been sent. */
export interface WaitingPhoto {
  /** Path of the scaled copy. */
  path: string
  mime: string
  /** File id, if it has been uploaded. */
  id: string
}

/** Unsent input of a conversation. */
export interface Unsent {
  /** The draft, including texts whose sending failed. */
  text?: string
  /** A text that was sent but not confirmed. */
  leaving?: UnconfirmedText
  cards?: readonly WaitingCard[]
  photos?: readonly WaitingPhoto[]
}

/** A quick phrase: a short text that is inserted with one tap. */
export interface QuickPhrase {
  /** Four digits. */
  key: string
  value: string
}
