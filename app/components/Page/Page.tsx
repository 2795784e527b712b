import type { ComponentProps, ReactNode } from 'react'
import { KeyboardAvoidingView, StyleSheet, View } from 'react-native'
import { BottomBar } from '#/components/DetailFrame/BottomBar'
import { ScreenHeader } from '#/components/KivoHeader/ScreenHeader'
import { Color } from '#/core/theme'

interface Props extends ComponentProps<typeof ScreenHeader> {
  children?: ReactNode
  foot?: ReactNode
  /** Ends the page above the keyboard, which would otherwise cover its fields or footer. */
  avoidsKeyboard?: boolean
}

/** Default layout of a screen: header, content, and a footer that is always visible. */
export const Page = ({ children, foot, avoidsKeyboard = false, ...header }: Props) => (
  // Wraps the whole page: React Native measures from the top of its parent, and a lower one would stay partly covered.
  <KeyboardAvoidingView behavior="padding" enabled={avoidsKeyboard} style={styles.page}>
    <ScreenHeader {...header} />
    <View style={styles.body}>{children}</View>
    {foot && <BottomBar>{foot}</BottomBar>}
  </KeyboardAvoidingView>
)

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Color.white },
  body: { flex: 1 },
})
