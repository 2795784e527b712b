import { CustomError } from '#/core/error/CustomError'
import { net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'

/**
 * The signed-in person's own record. Where the session has ended, a server may answer as to a guest, who sees no number:
 * what is missing then must not pass for switched off or empty.
 */
export const fetchOwnUser = async (waiting = true) => {
  const { _id: id = '', phone } = appModel.user
  const me = await net.get('/api/user/get', { id }, waiting)
  if (phone && !me.phone) throw new CustomError(401)
  return me
}
