import { groupBy } from '#/core/helper/generic'
import { net } from '#/core/ServiceHub'

/** The server's items of exactly these groups, by group; one without items is absent. The cache has no part in it. */
export async function getCategory(groups: string[]) {
  const query = { condition: { groups }, select: 'value, categoryId, group' }
  const { items } = await net.get('/api/category/list', query, false)
  return groupBy(
    items.map(({ group, categoryId, value, _id }) => ({ group, key: categoryId, value, id: _id })),
    'group',
  )
}
