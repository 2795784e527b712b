import { act, render, screen } from '@testing-library/react-native'
import { listModel } from '#/core/screen/ListModel'
import { UpdateNotice } from './UpdateNotice'

test('UpdateNotice appears for two seconds after an update, but not after a silent reload', async () => {
  jest.useFakeTimers()
  const list = listModel({ fetch: async () => ({ items: [{ id: 'a' }], totalItems: 1 }), row: item => item })
  await render(<UpdateNotice list={list} text="更新されました" />)
  const isShownAfter = async (step: () => unknown) => {
    await act(step)
    return screen.queryByText('更新されました', { includeHiddenElements: false }) !== null
  }
  expect(await isShownAfter(list.refresh)).toBe(true)
  expect(await isShownAfter(() => jest.advanceTimersByTime(2000))).toBe(false)
  expect(await isShownAfter(() => list.renew(true))).toBe(false)
})
