import { File, Paths } from 'expo-file-system'
import { ImageManipulator, SaveFormat } from 'expo-image-manipulator'
import { Asset, requestPermissionsAsync } from 'expo-media-library'
import { fileUri } from './fileUri'

/**
 * The photo library rejects files whose extension does not match their content, and cached files all have the same one.
 */
const asJpeg = async (uri: string) => {
  const drawing = ImageManipulator.manipulate(uri)
  const drawn = await drawing.renderAsync()
  const { uri: made } = await drawn.saveAsync({ format: SaveFormat.JPEG })
  drawn.release()
  drawing.release()
  return made
}

const add = async (uri: string) => {
  const file = new File(await asJpeg(uri))
  try {
    await Asset.create(file.uri)
  } finally {
    if (file.exists) file.delete()
  }
}

/** Writes a data URL to a temporary file for the photo library. */
const saveData = async (data: string) => {
  const file = new File(Paths.cache, `${Date.now()}.png`)
  try {
    await file.write(data.slice(data.indexOf(',') + 1), { encoding: 'base64' })
    await add(file.uri)
  } finally {
    if (file.exists) file.delete()
  }
}

/** "shown": browsers save nothing by themselves, and show the picture to be saved by hand. */
type Saving = 'saved' | 'denied' | 'shown'

export const photos = {
  /** Adds a picture, given as a path or data URL, to the photo library. */
  async save(picture: string): Promise<Saving> {
    if (!(await requestPermissionsAsync(true)).granted) return 'denied'
    if (picture.startsWith('data:')) await saveData(picture)
    else await add(fileUri(picture))
    return 'saved'
  },
}
