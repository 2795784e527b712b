import { error, helper, nav } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'

export const isMe = (user: string | undefined) => user === appModel.user._id

/** Opens a person's profile; for the user the list of own posts. */
export const toPerson = (id: string) =>
  void (isMe(id) ? nav.go('informationsList', { user: id }) : nav.go('friendDetail', { id }))

/** Checks that somebody can still be liked or answered; shows a message if they have left, or on a failure. */
export const isThere = async (user: string) => {
  try {
    return (await helper.checkLogout(user)) === 'success'
  } catch (failure) {
    await error.perform(failure)
    return false
  }
}
