import { loadAsync } from 'expo-font'

/** Brings the theme's two families. Until they are there, and if they cannot be had, the phone's own Chinese font shows. */
export const loadFonts = () =>
  loadAsync({
    'SourceHanSansCN-Regular': require('../assets/fonts/NotoSansSC-Regular.ttf'),
    'SourceHanSansCN-Bold': require('../assets/fonts/NotoSansSC-Bold.ttf'),
  }).catch(() => {})

/** There are none: the two hold all. */
export const loadOtherLetters = () => {}
