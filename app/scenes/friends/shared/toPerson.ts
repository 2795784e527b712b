import { error, helper, nav } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'

export const isMe = (user: string | undefined) => user === appModel.user._id

/** To somebody's card; to oneself leads the list of one's own posts. */
export const toPerson = (id: string) =>
  void (isMe(id) ? nav.go('informationsList', { user: id }) : nav.go('friendDetail', { id }))

/** Whether somebody can still be liked or answered; whoever has left, or a line that is down, is told of. */
export const isThere = async (user: string) => {
  try {
    return (await helper.checkLogout(user)) === 'success'
  } catch (failure) {
    await error.perform(failure)
    return false
  }
}
