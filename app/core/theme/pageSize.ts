import { useContext } from 'react'
// biome-ignore lint/style/noRestrictedImports: this is where it comes from
import { useWindowDimensions } from 'react-native'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'

/** Padding beside the clock and the camera of a folding iPhone, which lie above one side of the window. */
export const useSideInsets = () => {
  const { left = 0, right = 0 } = useContext(SafeAreaInsetsContext) ?? {}
  return { paddingLeft: left, paddingRight: right }
}

/** Size of the window without its side insets. */
export const usePageSize = () => {
  const { width, height } = useWindowDimensions()
  const { paddingLeft, paddingRight } = useSideInsets()
  return { width: width - paddingLeft - paddingRight, height }
}
