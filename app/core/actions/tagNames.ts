import { net } from '#/core/ServiceHub'

/** The names of skill tags by their id. */
export const tagNames = async (ids: readonly string[]): Promise<{ [id: string]: string }> => {
  if (!ids.length) return {}
  const condition = { ids: [...new Set(ids)], counter: 0 }
  // In an address a long list is none to many servers.
  const { items } = await net.post('/api/tag/list', { condition, select: 'name' }, false)
  return Object.fromEntries(items.map(({ _id, name }) => [_id, name]))
}
