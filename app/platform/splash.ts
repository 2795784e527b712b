import * as SplashScreen from 'expo-splash-screen'

export const splash = {
  /** Keeps the splash screen, or shows it again. */
  show: (): void => void SplashScreen.preventAutoHideAsync().catch(() => {}),
  hide: () => SplashScreen.hideAsync().catch(() => {}),
}
