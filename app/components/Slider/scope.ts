export interface ScopeEntry {
  /** A number or numeric text, compared as a number. */
  readonly key: string | number
  readonly text: string
  /** Shows the label below the track. */
  readonly show?: boolean
}

/** Indexes of the first and the last selected entry; an empty selection means all. */
export const scopeOf = (data: readonly ScopeEntry[], value: readonly (string | number)[]): [number, number] => {
  const places = data.flatMap(({ key }, index) => (value.some(one => Number(one) === Number(key)) ? [index] : []))
  return [places[0] ?? 0, places.at(-1) ?? data.length - 1]
}
