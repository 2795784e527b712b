import { type ColorValue, type StyleProp, View, type ViewStyle } from 'react-native'
import { Color } from '#/core/theme'
import { Path, Svg } from '#/platform/svg'
import { filledForms } from './filled'
import { lines } from './lines'

export type IconName = keyof typeof lines

type Props = {
  name: IconName
  size?: number
  color?: ColorValue
  /** Filled variant for selected, active or liked items; icons without one stay unchanged. */
  filled?: boolean
  style?: StyleProp<ViewStyle>
}

const pen = { strokeWidth: 1.75, strokeLinecap: 'round', strokeLinejoin: 'round' } as const

export function Icon({ name, size = 24, color = Color.text, filled = false, style }: Props) {
  const form = filled ? filledForms[name] : undefined
  const icon = (
    <Svg width={size} height={size} viewBox="0 0 24 24" fill="none">
      {form && <Path d={form.area} fill={color} />}
      <Path d={lines[name]} stroke={color} {...pen} />
      {form?.over && <Path d={form.over} stroke={Color.white} {...pen} />}
    </Svg>
  )
  return style ? <View style={style}>{icon}</View> : icon
}
