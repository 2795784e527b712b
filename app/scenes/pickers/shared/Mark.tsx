import { StyleSheet, View } from 'react-native'
import { Icon } from '#/components/Icon/Icon'
import { Color } from '#/core/theme'

/**
 * Check mark: round for a single choice, square for several. Unselected ones are plain frames, which render faster than
 * icons.
 */
export const Mark = ({ on, round = false }: { on: boolean; round?: boolean }) =>
  on ? (
    <Icon name={round ? 'radio' : 'checkbox'} size={20} filled color={Color.primary} />
  ) : (
    <View style={round ? styles.round : styles.square} />
  )

const frame = { borderWidth: 1.5, borderColor: Color.disabledText } as const
const styles = StyleSheet.create({
  square: { ...frame, width: 16, height: 16, margin: 2, borderRadius: 2.5 },
  round: { ...frame, width: 18, height: 18, margin: 1, borderRadius: 9 },
})
