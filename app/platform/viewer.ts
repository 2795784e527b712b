import { File } from 'expo-file-system'
import { fileUri } from './fileUri'

interface ViewedFile {
  /** The copy on the device. */
  path: string
  /** Source of the copy. */
  url: string
  type: string
  name: string
}

export const viewer = {
  /**
   * Opens a file in the phone's viewer; throws if there is none. Resolves with false if nobody learns whether the file
   * opens.
   */
  async open({ path, type }: ViewedFile) {
    await new File(fileUri(path)).preview({ mimeType: type })
    return true
  },
}
