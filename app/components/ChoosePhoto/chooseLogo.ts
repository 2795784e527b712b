import { error, helper, net } from '#/core/ServiceHub'

/** A square picture from the album as a company's logo: its file id. */
export const chooseLogo = async () => {
  try {
    const image = await helper.avatarPermissions()
    return image && (await net.upload(image.path, { type: image.mime })).name
  } catch (failure) {
    await error.perform(failure)
    return undefined
  }
}
