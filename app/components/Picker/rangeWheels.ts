import { i } from '#/data/I18n'
import type { ChoiceEntry, ChoiceKey } from './ChoiceEntry'
import type { WheelRules } from './wheelRules'

/** Options without an upper end: below or above the scale, or no amount. */
const isAlone = (key: ChoiceKey) => typeof key === 'string' || key < 0 || key === 999 || key === 9999

/** Wheels for a range of amounts. Changing the lower end sets the upper one `steps` above it. */
export const rangeWheels = <Key extends ChoiceKey>(
  amounts: readonly ChoiceEntry<Key>[],
  steps = 0,
): WheelRules<{ from: Key; to: Key }> => {
  const ends = (from: Key) => {
    const at = amounts.findIndex(({ key }) => key === from)
    return isAlone(from) ? amounts.slice(at, at + 1) : amounts.slice(at).filter(({ key }) => !isAlone(key))
  }
  return {
    columns: ({ from }) => [
      { id: 'from', label: i('最低'), items: amounts },
      { id: 'to', label: i('最高'), items: ends(from) },
    ],
    turned: ({ from, to }, id) => {
      const offered = ends(from)
      return { from, to: id === 'to' ? to : ((offered[steps] ?? offered.at(-1))?.key ?? from) }
    },
  }
}
