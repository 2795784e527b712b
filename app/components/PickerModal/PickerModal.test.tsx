import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native'
import { SheetHost } from '#/components/BottomSheet/SheetHost'
import { rangeWheels } from '#/components/Picker/rangeWheels'
import { acceptsPresses } from '#/testing/acceptsPresses'
import { askOne } from './askOne'

const degrees = ['大专', '本科', '硕士'].map(value => ({ key: value, value }))

test('askOne() returns the chosen value on 确定, and undefined on 取消', async () => {
  await render(<SheetHost />)
  const answer = async (button: string) => {
    const told = jest.fn()
    await act(async () => void askOne('学历', degrees, '大专').then(told))
    await screen.findByText('硕士')
    await acceptsPresses()
    await fireEvent.press(screen.getByText('硕士'))
    await fireEvent.press(screen.getByRole('button', { name: button }))
    await waitFor(() => expect(told).toHaveBeenCalled())
    // The next sheet opens after this one has gone.
    await waitFor(() => expect(screen.queryByText('硕士')).toBeNull())
    return told.mock.calls
  }
  expect([await answer('确定'), await answer('取消')]).toEqual([[['硕士']], [[undefined]]])
})

test('askOne(): 确定 during a scroll returns the entry at which the wheel stops', async () => {
  await render(<SheetHost />)
  const told = jest.fn()
  await act(async () => void askOne('学历', degrees, '大专').then(told))
  await acceptsPresses()
  const wheel = screen.getByTestId('wheel')
  await fireEvent(wheel, 'scrollBeginDrag')
  // Not awaited: the press only resolves with the answer.
  await act(async () => void fireEvent.press(screen.getByRole('button', { name: '确定' })))
  await fireEvent(wheel, 'scrollEndDrag', { nativeEvent: { contentOffset: { y: 2 * 43 } } })
  await waitFor(() => expect(told).toHaveBeenCalled())
  expect(told.mock.calls).toEqual([['硕士']])
})

test('rangeWheels() offer no upper value below the lower one', () => {
  const amounts = [-10, 10, 20, 30, 9999].map(key => ({ key, value: String(key) }))
  const [, ends] = rangeWheels(amounts).columns({ from: 20, to: 30 })
  expect(ends?.items.map(({ key }) => key)).toEqual([20, 30])
})
