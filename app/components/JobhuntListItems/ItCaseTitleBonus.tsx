import { Icon } from '#/components/Icon/Icon'
import { Color } from '#/core/theme'

/** Mark before the title of a position with a bonus. */
export const ItCaseTitleBonus = () => <Icon name="bonus" size={16} color={Color.orange} />
