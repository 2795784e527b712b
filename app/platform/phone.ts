import { Appearance, AppState, BackHandler, Dimensions, Keyboard, Linking, PixelRatio } from 'react-native'

export type Activity = 'active' | 'background' | 'inactive'

const fits = (state: string): state is Activity => ['active', 'background', 'inactive'].includes(state)

export const phone = {
  /** Tells when the app leaves or regains the foreground. */
  onActivity(heard: (state: Activity) => void) {
    return AppState.addEventListener('change', state => fits(state) && heard(state))
  },
  /** The person has set the phone to larger or smaller letters. */
  onTypeSize(heard: () => void) {
    let size = PixelRatio.getFontScale()
    Dimensions.addEventListener('change', () => {
      const before = size
      size = PixelRatio.getFontScale()
      if (size !== before) heard()
    })
  },
  /** The back button of Android; a handler that answers true has claimed the press. */
  onBack: (pressed: () => boolean) => BackHandler.addEventListener('hardwareBackPress', pressed),
  exitApp: () => BackHandler.exitApp(),
  openUrl: (address: string) => Linking.openURL(address),
  openSettings: () => Linking.openSettings(),
  /** The app has light colours alone; a dark Android would darken what it draws itself: web pages, dialogs, the bars. */
  stayLight: () => Appearance.setColorScheme('light'),
  /** How much of the screen's lower end the keyboard covers now. */
  keyboardHeight: () => Keyboard.metrics()?.height ?? 0,
}
