/** Returns a list with one entry moved to another index. */
export const moved = <Entry>(entries: readonly Entry[], from: number, to: number) => {
  const others = entries.toSpliced(from, 1)
  return others.toSpliced(to, 0, ...entries.slice(from, from + 1))
}

/** Position of a cell in a grid with three columns. */
export const place = (at: number, side: number) => ({ left: (at % 3) * side, top: Math.floor(at / 3) * side })
