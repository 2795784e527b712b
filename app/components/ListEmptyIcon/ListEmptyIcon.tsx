import type { StyleProp, ViewStyle } from 'react-native'
import { Picture } from '#/components/Picture/Picture'

/** Styles by place of use. */
export const ListEmptyIconConfig = {
  height: { h350: { height: 350 }, h400: { height: 400 }, h450: { height: 450 } },
  mb: { mb15: { marginBottom: 15 } },
} as const

/** Picture of an empty list. */
export const ListEmptyIcon = ({ customCss }: { customCss?: StyleProp<ViewStyle> }) => (
  <Picture name="icon_empty" width={160} style={[{ justifyContent: 'center' }, customCss]} />
)
