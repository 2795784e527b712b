import { server } from '#/testing/server'
import { settled } from '#/testing/settled'
import { CompanySearch } from './CompanySearch'

test('the server is asked once typing rests, and only then nothing found means no such company', async () => {
  const names: unknown[] = []
  server.answers['/api/company/cardCompanyList'] = ({ condition }: { condition?: { shortName?: string } }) => {
    names.push(condition?.shortName)
    return { items: [], totalItems: 0 }
  }
  const search = new CompanySearch()
  const stop = search.list.follow()
  for (const text of ['空', '空桥', '空桥 ']) search.onCompanyChangeText(text)
  expect([names, search.isSought]).toEqual([[], false])
  await settled(350)
  expect([names, search.isSought, search.list.answered]).toEqual([['空桥'], true, true])
  search.onCompanyChangeText('')
  await settled()
  expect([names.length, search.isSought]).toEqual([1, true])
  stop()
})
