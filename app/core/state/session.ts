import { observable } from 'mobx'
import { state } from './AppState'

/**
 * What the server knows the person by; with a cookie they are signed in. The `owner` is whose it is, or was until it
 * ended: what stands on the screens is theirs.
 */
export const session: { cookie?: string; csrftoken?: string; owner?: string } = {}

/** The id of the signed-in person; nothing for a guest, whose device may still know an account. */
export const signedInUserId = () => (session.cookie ? state.user._id : undefined)

/** Whether the person is signed in, and can be reached by phone: some notices are for nobody else. */
export const signedInWithPhone = () => Boolean(session.cookie && state.user.phone)

/** Whether the person looks for work, or for people. A guest who has not chosen yet does neither. */
export const isSeeker = () => state.user.setting?.identity === 'jobhunt'
export const isRecruiter = () => state.user.setting?.identity === 'recruit'

/** The id of the signed-in person, if that is a job seeker. */
export const signedInSeekerId = () => (isSeeker() ? signedInUserId() : undefined)

/** Changes when a person goes on with a new session where the last one ended: what was refused is asked for again. */
export const sessionRenewals = observable.box(0)

/** The server has refused the session, or that there is none: until the person signs in, it gives no more of what is theirs. */
export const isSessionRefused = observable.box(false)
