import { Icon } from '#/components/Icon/Icon'
import { Color } from '#/core/theme'

/** Tells whether something is chosen: round where one choice replaces the other, square where several stand together. */
export const Mark = ({ on, round = false }: { on: boolean; round?: boolean }) => (
  <Icon name={round ? 'radio' : 'checkbox'} size={20} filled={on} color={on ? Color.primary : Color.disabledText} />
)
