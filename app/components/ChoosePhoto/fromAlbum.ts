import { error, helper, net } from '#/core/ServiceHub'

/** A square picture from the album, such as a portrait or a logo: its file id. */
export const fromAlbum = async () => {
  try {
    const image = await helper.avatarPermissions()
    return image && (await net.upload(image.path, { type: image.mime })).name
  } catch (failure) {
    await error.perform(failure)
    return undefined
  }
}
