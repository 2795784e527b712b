import { type ReactNode, useContext } from 'react'
import type { PressableProps, StyleProp, ViewStyle } from 'react-native'
import type { GuardProps } from './lastPress'
import { Pressable } from './pressable'
import { RowActions } from './rowActions'

type Taken = 'disabled' | 'hitSlop' | 'testID' | 'accessible' | 'onLayout'
type Said = 'role' | 'accessibilityRole' | 'accessibilityLabel'
type Enlarged = 'accessibilityShowsLargeContentViewer' | 'accessibilityLargeContentTitle'
type Aria = 'aria-checked' | 'aria-expanded' | 'aria-hidden' | 'aria-selected'

export interface PressProps extends GuardProps, Pick<PressableProps, Taken | Said | Enlarged | Aria> {
  onPress?: () => void
  style?: StyleProp<ViewStyle>
  children?: ReactNode
}

/** A pressable element that fades while it is pressed. */
export const Press = ({ style, ...rest }: PressProps) => (
  <Pressable
    accessibilityRole="button"
    {...useContext(RowActions)}
    {...rest}
    style={({ pressed }) => [style, pressed && { opacity: 0.5 }]}
  />
)
