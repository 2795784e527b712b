import { observable } from 'mobx'
import { error, helper } from '#/core/ServiceHub'

/** Whether the last question for a photo has led to the album, and not to a drawn one. */
export const album = observable({ isAsked: false })

/** A square picture from the album, such as a portrait or a logo. */
export const fromAlbum = async () => {
  album.isAsked = true
  try {
    return (await helper.avatarPermissions()) || undefined
  } catch (failure) {
    await error.perform(failure)
    return undefined
  }
}
