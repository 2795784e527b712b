import { Pressable, type PressableProps, type StyleProp, type ViewStyle } from 'react-native'

interface Props extends Omit<PressableProps, 'style'> {
  style?: StyleProp<ViewStyle>
}

/** Whatever can be pressed and has no look of its own for it: it pales under the finger. */
export const Press = ({ style, ...rest }: Props) => (
  <Pressable accessibilityRole="button" {...rest} style={({ pressed }) => [style, pressed && { opacity: 0.5 }]} />
)
