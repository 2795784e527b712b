import { waitFor } from '@testing-library/react-native'
import { flushPromises } from '#/testing/flushPromises'
import { server } from '#/testing/server'
import { CompanySearch } from './CompanySearch'

test('CompanySearch debounces typing, and isNew is true only after a search without results', async () => {
  const names: unknown[] = []
  const found: { _id: string; name: string }[] = []
  server.answers['/api/company/cardCompanyList'] = ({ condition }: { condition?: { shortName?: string } }) => {
    names.push(condition?.shortName)
    return { items: found, totalItems: found.length }
  }
  const search = new CompanySearch()
  const stop = search.list.follow()
  for (const text of ['空', '空桥', '空桥 ']) search.onCompanyChangeText(text)
  expect([names, search.isSought]).toEqual([[], false])
  await waitFor(() =>
    expect([names, search.isSought, search.list.answered, search.isNew]).toEqual([['空桥'], true, true, true]),
  )
  found.push({ _id: 'c', name: '空桥贸易' })
  search.onCompanyChangeText('空桥贸易')
  expect(search.isNew).toBe(false)
  await waitFor(() => expect([names.length, search.list.items.length]).toEqual([2, 1]))
  expect(search.isNew).toBe(false)
  search.onCompanyChangeText('')
  await flushPromises()
  expect([names.length, search.isSought]).toEqual([2, true])
  stop()
})
