import { net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'

/** The id of the signed-in person; nothing for a guest, whose device may still know an account. */
export const signedIn = () => (net.cookie ? appModel.user._id : undefined)

/** The same for a job seeker; nothing for a recruiter either. */
export const signedInSeeker = () => (appModel.user.setting?.identity === 'jobhunt' ? signedIn() : undefined)
