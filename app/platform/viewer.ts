import { File } from 'expo-file-system'
import { fileUri } from './fileUri'

export const viewer = {
  /** Opens a file of the device in the phone's own viewer; fails where it has none for it. */
  open: (path: string, type: string, _name?: string) => new File(fileUri(path)).preview({ mimeType: type }),
}
