import { ActionSheetIOS } from 'react-native'
import type { systemSheet as elsewhere } from './sheet'

export const systemSheet: typeof elsewhere = options =>
  new Promise(chosen =>
    ActionSheetIOS.showActionSheetWithOptions({ options, cancelButtonIndex: options.length - 1 }, chosen),
  )
