import { ActivityIndicator, type ActivityIndicatorProps } from 'react-native'
import { Color } from '#/core/theme'
import { i } from '#/data/I18n'

/** Says that something is on its way. */
export const Spinner = (props: ActivityIndicatorProps) => (
  <ActivityIndicator accessibilityLabel={i('加载中')} color={Color.primary} {...props} />
)
