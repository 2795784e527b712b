import { net } from '#/core/ServiceHub'

/** Names of skill tags by id. */
export const tagNames = async (ids: readonly string[]): Promise<{ [id: string]: string }> => {
  if (!ids.length) return {}
  const condition = { ids: [...new Set(ids)], counter: 0 }
  // POST, as many servers reject long lists in a URL.
  const { items } = await net.post('/api/tag/list', { condition, select: 'name' }, false)
  return Object.fromEntries(items.map(({ _id, name }) => [_id, name]))
}
