import { net } from '#/core/net/NetClient'
import { state } from '#/core/state/AppState'

/** The id of the signed-in person; nothing for a guest, whose device may still know an account. */
export const signedIn = () => (net.cookie ? state.user._id : undefined)

/** The same for a job seeker; nothing for a recruiter either. */
export const signedInSeeker = () => (state.user.setting?.identity === 'jobhunt' ? signedIn() : undefined)
