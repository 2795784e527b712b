import { appModel } from '#/core/store/AppModel'
import { signedInUserId } from '#/core/tool'
import type { ServerUser } from '#contract'
import { fetchOwnUser } from './fetchOwnUser'

/** One of the person's own choices, read anew: another phone may have changed it since the start. */
export const fetchOwnSetting = async <
  Field extends 'itcaseDisplay' | 'itTalentDisplay' | 'greetB' | 'greetC' | 'wechatId',
>(
  field: Field,
  waiting = true,
): Promise<Partial<ServerUser>[Field]> => {
  if (signedInUserId()) {
    const { _id: me } = appModel.user
    const { [field]: chosen } = await fetchOwnUser(waiting)
    // A race: somebody else may have signed in since.
    if (appModel.user._id === me) appModel.user = { ...appModel.user, [field]: chosen }
  }
  return appModel.user[field]
}
