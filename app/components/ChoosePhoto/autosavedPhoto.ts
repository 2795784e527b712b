import { appModel } from '#/core/store/AppModel'
import { SinglePhotoModel } from './SinglePhotoModel'

const places = new Map<string, SinglePhotoModel>()

/**
 * The place of a photo that the signed-in person need not save: it is as soon as it has arrived. Whoever leaves meanwhile
 * and comes back finds it there, on its way or to be sent again.
 */
export const autosavedPhoto = (name: string, take?: (id: string) => unknown) => {
  const key = `${appModel.user._id}-${name}`
  const place = places.get(key) ?? new SinglePhotoModel()
  places.set(key, place)
  // The screen that was opened last shows what becomes of it.
  if (take) place.take = take
  return place
}
