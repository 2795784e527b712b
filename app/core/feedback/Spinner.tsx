import { ActivityIndicator, type ActivityIndicatorProps } from 'react-native'
import { Color } from '#/core/theme'
import { i } from '#/data/I18n'

/** Loading indicator with a label for screen readers. */
export const Spinner = (props: ActivityIndicatorProps) => (
  <ActivityIndicator accessibilityLabel={i('加载中')} color={Color.primary} {...props} />
)
