import { byIds } from './byIds'

test('byIds() splits long lists of ids into several requests and joins the replies', async () => {
  const ids = Array.from({ length: 60 }, (_, index) => String(index))
  const asked: number[] = []
  const page = await byIds(ids, { skip: 10, limit: 45 }, async keys => {
    asked.push(keys.length)
    return { items: keys.slice(1), totalItems: 0, options: { user: { [keys[0] ?? '']: 'first' } } }
  })
  expect([asked, page.items.length, page.totalItems]).toEqual([[20, 20, 5], 42, 60])
  expect(Object.keys(page.options?.user ?? {})).toEqual(['10', '30', '50'])
  const beyond = await byIds(ids, { skip: 60, limit: 15 }, () => Promise.reject(new Error()))
  expect(beyond).toMatchObject({ items: [], totalItems: 60 })
})
