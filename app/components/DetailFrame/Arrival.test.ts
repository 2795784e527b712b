import { CustomError } from '#/core/error/CustomError'
import { listModel } from '#/core/screen/ListModel'
import { settled } from '#/testing/settled'
import { Arrival } from './Arrival'

test('a list from which somebody has opened what is gone is renewed when they come back', async () => {
  const fetch = jest.fn(async () => ({ items: [{ id: '1' }], totalItems: 1 }))
  const list = listModel({ fetch, row: item => item })
  await list.refresh()
  const lookAt = async (record: Promise<unknown>) => {
    list.see(false)
    await new Arrival().of(() => record)
    list.see(true)
    await settled()
    return fetch.mock.calls.length
  }
  expect(await lookAt(Promise.resolve())).toBe(1)
  expect(await lookAt(Promise.reject(new CustomError(400, '该候选人已隐藏简历')))).toBe(2)
})
