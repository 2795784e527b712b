/** How many rows somebody gets at once, whatever they ask for. */
const mostRows = 2000

/** A number of things from outside, or `otherwise`. */
export const whole = (value: unknown, otherwise: number) => {
  const number = Math.floor(Number(value ?? otherwise))
  return number >= 0 ? number : otherwise
}

export interface Paging {
  readonly skip?: unknown
  readonly limit?: unknown
}

/** One page of a list: `usual` rows where the request names no limit. */
export const paginate = <T>(all: readonly T[], { skip, limit }: Paging, { usual = 12, most = mostRows } = {}) => {
  const from = whole(skip, 0)
  return all.slice(from, from + Math.min(whole(limit, usual), most))
}

/** The same for lists that are short as a rule, and come whole. */
export const cutLong = <T>(all: readonly T[], paging: Paging) => paginate(all, paging, { usual: mostRows })
