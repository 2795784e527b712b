import { act, render } from '@testing-library/react-native'
import { AppState } from 'react-native'
import { outdatePages, ReloadWhenStale } from './ReloadWhenStale'

const comeBack = () =>
  act(async () => {
    for (const [, listener] of jest.mocked(AppState.addEventListener).mock.calls) listener('active')
  })

test('ReloadWhenStale reloads a fresh page only after a save that it was not told of', async () => {
  const load = jest.fn()
  await render(<ReloadWhenStale load={load} />)
  await comeBack()
  expect(load).not.toHaveBeenCalled()
  await new Promise(done => setTimeout(done, 2))
  outdatePages()
  await comeBack()
  await comeBack()
  expect(load).toHaveBeenCalledTimes(1)
})
