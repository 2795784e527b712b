import type { StyleProp, ViewStyle } from 'react-native'
import { Picture } from '#/components/Picture/Picture'

/** Looks for where it stands. */
export const ListEmptyIconConfig = {
  height: { h350: { height: 350 }, h400: { height: 400 }, h450: { height: 450 } },
  mb: { mb15: { marginBottom: 15 } },
} as const

/** Stands where a list has nothing to show. */
export const ListEmptyIcon = ({ customCss }: { customCss?: StyleProp<ViewStyle> }) => (
  <Picture name="icon_empty" width={160} style={[{ justifyContent: 'center' }, customCss]} />
)
