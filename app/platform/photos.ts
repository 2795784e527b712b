import { File, Paths } from 'expo-file-system'
import { Asset, requestPermissionsAsync } from 'expo-media-library'
import { fileUri } from './fileUri'

/** A data address becomes a file for as long as the photo library needs to take it over. */
const saveData = async (data: string) => {
  const file = new File(Paths.cache, `${Date.now()}.png`)
  try {
    file.write(data.slice(data.indexOf(',') + 1), { encoding: 'base64' })
    await Asset.create(file.uri)
  } finally {
    if (file.exists) file.delete()
  }
}

export const photos = {
  /** Adds a picture, a file of the device or a data address, to the photo library; false where the app may not. */
  async save(picture: string) {
    if (!(await requestPermissionsAsync(true)).granted) return false
    if (picture.startsWith('data:')) await saveData(picture)
    else await Asset.create(fileUri(picture))
    return true
  },
}
