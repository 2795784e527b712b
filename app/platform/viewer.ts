import { File } from 'expo-file-system'
import { fileUri } from './fileUri'

export const viewer = {
  /** Opens a file in the phone's viewer; throws if there is none. */
  open: (path: string, type: string, _name?: string) => new File(fileUri(path)).preview({ mimeType: type }),
}
