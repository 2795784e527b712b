export interface ScopeEntry {
  /** A number or numeric text; sorts the range. */
  readonly key: string | number
  readonly text: string
  /** Shows the label below the track. */
  readonly show?: boolean
}

/** Entries from the first to the last selected one; an empty selection means all. */
export const scopeOf = (data: readonly ScopeEntry[], value: readonly (string | number)[]): [number, number] => {
  const places = data.flatMap(({ key }, index) => (value.some(one => Number(one) === Number(key)) ? [index] : []))
  return [places[0] ?? 0, places.at(-1) ?? data.length - 1]
}
