export interface ScopeEntry {
  /** A number or a numeric text, by which ranges are ordered. */
  readonly key: string | number
  readonly text: string
  /** The text stands under the track. */
  readonly show?: boolean
}

/** From the first to the last chosen entry; nothing chosen means all. */
export const scopeOf = (data: readonly ScopeEntry[], value: readonly (string | number)[]): [number, number] => {
  const places = data.flatMap(({ key }, index) => (value.some(one => Number(one) === Number(key)) ? [index] : []))
  return [places[0] ?? 0, places.at(-1) ?? data.length - 1]
}
