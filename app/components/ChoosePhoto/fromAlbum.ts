import { error, helper } from '#/core/ServiceHub'

/** A square picture from the album, such as a portrait or a logo. */
export const fromAlbum = async () => {
  try {
    return (await helper.avatarPermissions()) || undefined
  } catch (failure) {
    await error.perform(failure)
    return undefined
  }
}
