import type { AdvertisementRecord } from '../../contract/index.ts'
import type { PublicHandlers, RequestContext } from '../handler.ts'
import { fields, text } from '../records/input.ts'
import { readList, readOne } from '../rights/resource.ts'
import { readAs } from '../rights/rights.ts'

/** Absolute URLs: pages of this service get the address under which the client reached it. */
export const reachable = <T extends { readonly url?: string }>(shown: T, { origin }: RequestContext): T =>
  shown.url?.startsWith('/') ? { ...shown, url: origin + shown.url } : shown

export const bannersAt = (asked: RequestContext, ...positions: readonly string[]): Partial<AdvertisementRecord>[] =>
  asked.store
    .all('banner', ({ show, position = '' }) => show === true && positions.includes(position))
    .map(banner => reachable(readAs('everybody', 'banner', banner), asked))

export const bannersPublic = {
  'GET /api/banner/list': async (query, asked) => {
    const { items, ...rest } = await readList(asked.store, 'banner', query, asked.me)
    return { ...rest, items: items.map(banner => reachable(banner, asked)) }
  },
  'GET /api/user/getUserAdvertisement': (query, asked) => ({ items: bannersAt(asked, text(query.position)) }),
  'GET /api/config/get': async (query, asked) => {
    const type = text(fields(query.condition).type)
    const found = await readOne(asked.store, 'config', { condition: { type } }, asked.me)
    return 'content' in found && found.content ? { ...found, content: reachable(found.content, asked) } : {}
  },
} satisfies PublicHandlers
