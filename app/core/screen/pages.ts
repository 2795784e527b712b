import { isBug, reportBug } from '#/core/error/bugs'
import { loadOnce } from '#/data/lazy'

/** What a page is asked for with: just what a request takes. */
export interface PagingParams {
  skip: number
  limit: number
}

/** Why a page is asked for. */
export interface Occasion {
  /** What comes takes the place of all rows that are there. */
  refresh: boolean
  /** Nobody has asked for that: it shows in the rows alone. */
  isQuiet?: boolean
}

export interface Page<Item> {
  items: readonly Item[]
  totalItems: number
}

export interface Source<Reply extends Page<unknown>, Row> {
  /** Asks for a page, without the loading overlay. No answer: there is nothing to ask for, and the list is empty. */
  fetch: (page: PagingParams, occasion: Occasion & { ids: string[] }) => Promise<Reply | undefined>
  /** The ids that the list is made of, where they have to be found first: once for all pages. None: it is empty. */
  ids?: () => Promise<string[]>
  /** What a row shows of an item. */
  row: (item: Reply['items'][number], reply: Reply) => Row | Promise<Row>
  /** Takes what a reply says beside its rows. Stale replies, which come after a newer request, are not taken. */
  taken?: (reply: Reply, occasion: Occasion) => void
}

interface Loaded<Row> {
  rows: Row[]
  total: number
  take?: () => void
}

/** A server may give no more rows at once. */
export const MOST = 100

/** An odd record, or none at all, costs its own row. What the line kept away fails the page. */
const made = async <Row>(make: () => Row | Promise<Row>, keyOf: (row: Row) => string): Promise<Row[]> => {
  try {
    const row = await make()
    keyOf(row)
    return [row]
  } catch (failure) {
    if (!isBug(failure)) throw failure
    reportBug(failure)
    return []
  }
}

/** Asks the server for the rows of a list. */
export interface Pages<Row> {
  /** All rows that are asked for, in as many requests as it takes; nothing once a newer request has made them stale. */
  load: (page: PagingParams, occasion: Occasion, isLate: () => boolean) => Promise<Loaded<Row> | undefined>
  /** With each page go all the ids that the list is made of: the further down, the fewer pages. */
  limitAt: (skip: number, usual: number) => number
  /** The next page finds the ids anew. */
  forgetIds: () => void
}

export const pagesOf = <Reply extends Page<unknown>, Row>(
  { fetch, ids, row, taken }: Source<Reply, Row>,
  keyOf: (row: Row) => string,
): Pages<Row> => {
  const finding = () => loadOnce(ids ?? (async () => []))
  let find = finding()

  const request = async (page: PagingParams, occasion: Occasion): Promise<Loaded<Row>> => {
    if (occasion.refresh) find = finding()
    const found = await find()
    // None, or fewer by now than the rows that are shown: another phone has taken some away.
    if (ids && found.length <= page.skip) return { rows: [], total: found.length }
    const reply = await fetch(page, { ...occasion, ids: found })
    if (!reply) return { rows: [], total: 0 }
    const rows = await Promise.all(reply.items.map(item => made(() => row(item, reply), keyOf)))
    return { rows: rows.flat(), total: reply.totalItems, take: () => taken?.(reply, occasion) }
  }

  const load: Pages<Row>['load'] = async ({ skip, limit }, occasion, isLate) => {
    const page = { skip, limit: Math.min(limit, MOST) }
    const loaded = await request(page, occasion)
    const end = skip + page.limit
    const left = limit - page.limit
    if (isLate()) return undefined
    if (left <= 0 || loaded.total <= end) return loaded
    // What the further pages are asked with.
    loaded.take?.()
    const rest = await load({ skip: end, limit: left }, { refresh: false }, isLate)
    return rest && { ...rest, rows: [...loaded.rows, ...rest.rows] }
  }

  return {
    load,
    limitAt: (skip, usual) => (ids ? Math.min(MOST, Math.max(usual, skip)) : usual),
    forgetIds: () => {
      find = finding()
    },
  }
}
