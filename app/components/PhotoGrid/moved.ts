/** A list in which one entry has gone to another place. */
export const moved = <Entry>(entries: readonly Entry[], from: number, to: number) => {
  const others = entries.toSpliced(from, 1)
  return others.toSpliced(to, 0, ...entries.slice(from, from + 1))
}

/** Where a cell lies in a grid of three to a line. */
export const place = (at: number, side: number) => ({ left: (at % 3) * side, top: Math.floor(at / 3) * side })
