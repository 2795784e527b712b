import { server } from '#/testing/server'
import { firstRows } from './firstRows'

test('rows asked for ahead are taken once, and only while they are new', async () => {
  let asked = 0
  server.answers['/api/homepage/employeeList'] = () => ({ totalItems: ++asked })
  const take = async () => (await firstRows.take(false)).totalItems
  firstRows.ahead()
  expect([await take(), await take()]).toEqual([1, 2])

  firstRows.ahead()
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 60_000)
  expect(await take()).toBe(4)
})
