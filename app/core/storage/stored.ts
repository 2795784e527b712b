import { storage } from '#/platform/storage'
import { keeperOf } from './keeper'

/** Records and lists of this device. Whoever changes one, also to remove it, does so through these. */
export const { stored, storedList, removeStored } = keeperOf(storage)
