import { net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'

/** The id of the signed-in job seeker; nothing for a guest or a recruiter. */
export const signedInSeeker = () => {
  const { _id, setting } = appModel.user
  return net.cookie && setting?.identity === 'jobhunt' ? _id : undefined
}
