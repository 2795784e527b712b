/** Toggles an option: removes it if selected; otherwise adds it if there is room, or replaces the only one. */
export const toggled = <Key>(chosen: readonly Key[], key: Key, most = Number.POSITIVE_INFINITY): Key[] => {
  if (chosen.includes(key)) return chosen.filter(other => other !== key)
  if (most === 1) return [key]
  return chosen.length < most ? [...chosen, key] : [...chosen]
}
