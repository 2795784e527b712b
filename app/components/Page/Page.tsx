import type { ComponentProps, ReactNode } from 'react'
import { KeyboardAvoidingView, StyleSheet, View } from 'react-native'
import { BottomBar } from '#/components/DetailFrame/BottomBar'
import { ScreenHeader } from '#/components/KivoHeader/ScreenHeader'
import { Color } from '#/core/theme'

interface Props extends ComponentProps<typeof ScreenHeader> {
  children?: ReactNode
  foot?: ReactNode
  /** The page ends above the keyboard: its fields or its foot would lie below it. */
  avoidsKeyboard?: boolean
}

/** Default layout of a screen: header, content, and a footer that is always visible. */
export const Page = ({ children, foot, avoidsKeyboard = false, ...header }: Props) => (
  // React Native reckons from the top of the window: further in, a part of the field would stay under the keyboard.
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
