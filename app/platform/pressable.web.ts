/** The page hears all presses in one place, `doubledPress`. */
// biome-ignore lint/style/noRestrictedImports: this is where it comes from
export { Pressable } from 'react-native'
