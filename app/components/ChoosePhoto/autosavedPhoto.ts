import { appModel } from '#/core/store/AppModel'
import { SinglePhotoModel } from './SinglePhotoModel'

const places = new Map<string, SinglePhotoModel>()

/**
 * A photo field that saves itself after the upload. It outlives its screen: whoever returns finds the photo, still
 * uploading or ready for a retry.
 */
export const autosavedPhoto = (name: string, take?: (id: string) => unknown) => {
  const key = `${appModel.user._id}-${name}`
  const place = places.get(key) ?? new SinglePhotoModel()
  places.set(key, place)
  // The latest screen gets the result.
  if (take) place.take = take
  return place
}
