import { Appearance, AppState, BackHandler, Dimensions, Keyboard, Linking, PixelRatio } from 'react-native'

export type Activity = 'active' | 'background' | 'inactive'

const fits = (state: string): state is Activity => ['active', 'background', 'inactive'].includes(state)

export const phone = {
  /** Calls back when the app enters or leaves the foreground. */
  onActivity(listener: (state: Activity) => void) {
    return AppState.addEventListener('change', state => fits(state) && listener(state))
  },
  isInBackground: () => AppState.currentState === 'background',
  /** Calls back when the system's font size has changed. */
  onTypeSize(listener: () => void) {
    let size = PixelRatio.getFontScale()
    Dimensions.addEventListener('change', () => {
      const before = size
      size = PixelRatio.getFontScale()
      if (size !== before) listener()
    })
  },
  /** Android's back button; handlers return true if they have handled the press. */
  onBack: (pressed: () => boolean) => BackHandler.addEventListener('hardwareBackPress', pressed),
  exitApp: () => BackHandler.exitApp(),
  openUrl: (address: string) => Linking.openURL(address),
  openSettings: () => Linking.openSettings(),
  /** Forces light mode: a dark Android would darken web pages, dialogs and system bars. */
  stayLight: () => Appearance.setColorScheme('light'),
  /** Height of the part of the screen that the keyboard covers. */
  keyboardHeight: () => Keyboard.metrics()?.height ?? 0,
}
