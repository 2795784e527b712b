import { loadAsync } from 'expo-font'

/** Loads the theme's two font families. Until then, and on failure, the system's Chinese font is used. */
export const loadFonts = () =>
  loadAsync({
    'SourceHanSansCN-Regular': require('../assets/fonts/NotoSansSC-Regular.ttf'),
    'SourceHanSansCN-Bold': require('../assets/fonts/NotoSansSC-Bold.ttf'),
  }).catch(() => {})

/** Not needed: the two families contain all letters. */
export const loadOtherLetters = () => {}
