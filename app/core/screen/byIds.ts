import { chunk } from 'es-toolkit/array/chunk'
import type { ListReply } from '#contract'
import type { PagingParams } from './pages'

/** Many servers reject longer lists in a URL. */
const MAX_IDS = 20

/** Fetches a page of a list of ids by a GET: only the ids of this page are in the URL. */
export const byIds = async <Item, Options extends object>(
  ids: readonly string[],
  { skip, limit }: PagingParams,
  ask: (some: string[], page: { skip: 0; limit: number }) => Promise<ListReply<Item, Options>>,
): Promise<ListReply<Item, Options>> => {
  const parts = chunk(ids.slice(skip, skip + limit), MAX_IDS)
  const replies = await Promise.all(parts.map(some => ask(some, { skip: 0, limit: some.length })))
  const merged = (one: Partial<Options>, other: Partial<Options> = {}) => {
    const kinds = Object.entries(other).map(([kind, records]) => [
      kind,
      { ...Reflect.get(one, kind), ...Object(records) },
    ])
    return { ...one, ...Object.fromEntries(kinds) }
  }
  return {
    items: replies.flatMap(({ items }) => items),
    totalItems: ids.length,
    // Another phone may have shortened the list: then a further page is empty.
    options: replies.map(({ options }) => options).reduce(merged, {}),
  }
}
