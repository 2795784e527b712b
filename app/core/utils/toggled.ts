/**
 * A choice after a press: what was chosen goes; anything else joins it while there is room, or takes the place of the
 * only one.
 */
export const toggled = <Key>(chosen: readonly Key[], key: Key, most = Number.POSITIVE_INFINITY): Key[] => {
  if (chosen.includes(key)) return chosen.filter(other => other !== key)
  if (most === 1) return [key]
  return chosen.length < most ? [...chosen, key] : [...chosen]
}
