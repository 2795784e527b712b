import { Icon } from '#/components/Icon/Icon'
import { Color } from '#/core/theme'

/** Stands before the title of a position that comes with a bonus. */
export const ItCaseTitleBonus = () => <Icon name="bonus" size={16} color={Color.orange} />
