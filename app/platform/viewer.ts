import { File } from 'expo-file-system'
import { startActivityAsync } from 'expo-intent-launcher'
import { shareAsync } from 'expo-sharing'
import { fileUri } from './fileUri'
import { os } from './os'

/** Lets the app that opens it read the file. */
const READ = 1

export const viewer = {
  /** Opens a file of the device in whatever the phone has for it; fails where that is nothing. */
  async open(path: string, type: string) {
    const uri = fileUri(path)
    if (os === 'ios') return void (await shareAsync(uri, { mimeType: type }))
    const { contentUri } = new File(uri)
    await startActivityAsync('android.intent.action.VIEW', { data: contentUri, type, flags: READ })
  },
}
