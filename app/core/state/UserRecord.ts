import type { ServerUser } from '#contract'

/** The person who uses the app, signed in or guest: the server's fields and what only the app sets. */
export interface UserRecord extends Partial<ServerUser> {
  /** How the launch ended: "init" no or a refused session, "initCatch" start-up failed, "first" choosing a first job. */
  mod?: string
  /** A guest who has an account: they signed out of it in this launch. */
  hasSignedOut?: boolean
  /** Code of the error that stopped the launch. */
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
