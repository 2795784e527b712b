import { File, Paths } from 'expo-file-system'
import { ImageManipulator, SaveFormat } from 'expo-image-manipulator'
import { Asset, requestPermissionsAsync } from 'expo-media-library'
import { fileUri } from './fileUri'

/** The library refuses a file whose ending is another than its content. Copies on the device all end alike. */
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

/** A data address becomes a file for as long as the photo library needs to take it over. */
const saveData = async (data: string) => {
  const file = new File(Paths.cache, `${Date.now()}.png`)
  try {
    await file.write(data.slice(data.indexOf(',') + 1), { encoding: 'base64' })
    await add(file.uri)
  } finally {
    if (file.exists) file.delete()
  }
}

export const photos = {
  /** Adds a picture, a file of the device or a data address, to the photo library; false where the app may not. */
  async save(picture: string) {
    if (!(await requestPermissionsAsync(true)).granted) return false
    if (picture.startsWith('data:')) await saveData(picture)
    else await add(fileUri(picture))
    return true
  },
}
