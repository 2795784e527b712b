import type { ServerUser } from '#contract'

/** The signed-in user or guest: server fields, and some that only the app sets. */
export interface UserRecord extends Partial<ServerUser> {
  /**
   * Result of the start: "init" no session or a refused one, "initCatch" start-up failed, "first" choosing a first job.
   */
  mod?: string
  /** True for a guest who has signed out in this launch. */
  hasSignedOut?: boolean
  /** Code of the error that stopped the start. */
  catchCode?: number | string
  versionTitle?: string
  versionContent?: string
  versionButtonText?: string
  image?: string
  style?: object
  reviewResult?: boolean
  reviewShowPage?: { [screen: string]: boolean }
  reviewResultNote?: { title: string; content: string }
  isHopeComplete?: boolean
  isChanelComplete?: boolean
  isItHistoryComplete?: boolean
  appsFlyerUid?: string
}
