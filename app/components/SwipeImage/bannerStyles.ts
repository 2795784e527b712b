import { StyleSheet } from 'react-native'
import { Color, Styles } from '#/core/theme'

export const bannerStyles = StyleSheet.create({
  page: { ...Styles.line, alignItems: 'center', padding: 8 },
  /** Background until the picture is loaded. */
  ground: { backgroundColor: Color.lineDark },
  /** Default size. */
  picture: { height: 150, borderRadius: 8 },
})
