import { act, fireEvent, render, screen } from '@testing-library/react-native'
import { createRef } from 'react'
import { Picker, type PickerHandle } from './Picker'
import { Wheels } from './Wheels'

const data = ['零', '一', '二', '三', '四'].map((value, key) => ({ key, value }))

const turnTo = async (y: number) => {
  const wheel = screen.getByTestId('wheel')
  const event = { nativeEvent: { contentOffset: { x: 0, y } } }
  await fireEvent(wheel, 'scrollBeginDrag')
  await fireEvent(wheel, 'scrollEndDrag', event)
  await fireEvent(wheel, 'momentumScrollBegin')
  await act(() => jest.advanceTimersByTime(500))
  await fireEvent(wheel, 'momentumScrollEnd', event)
  await act(() => jest.advanceTimersByTime(60))
}

beforeEach(() => jest.useFakeTimers())

test.each([
  [2, 43 * 2 + 20, undefined],
  [2, 43 * 3 - 20, 3],
  [2, 2000, 4],
  [2, -80, 0],
  [9, 10, 0],
])('Picker at entry %d, scrolled to %d px, selects entry %s', async (selectedValue, y, chosen) => {
  const listener = jest.fn()
  const wheel = createRef<PickerHandle<number>>()
  await render(<Picker ref={wheel} data={data} selectedValue={selectedValue} onValueChange={listener} />)
  expect(wheel.current?.selected).toBe(data[selectedValue] ?? data[0])
  await turnTo(y)
  expect(listener.mock.calls).toEqual(chosen === undefined ? [] : [[data[chosen]]])
  expect(wheel.current?.selected).toBe(data[chosen ?? selectedValue])
})

test('Picker keeps a pressed entry although the wheel begins to turn late', async () => {
  const listener = jest.fn()
  await render(<Picker data={data} selectedValue={0} onValueChange={listener} />)
  await fireEvent(screen.getByTestId('wheel'), 'touchStart')
  await fireEvent(screen.getByTestId('wheel'), 'touchEnd')
  await fireEvent.press(screen.getByText('三'))
  await act(() => jest.advanceTimersByTime(500))
  expect(listener.mock.calls).toEqual([[data[3]]])
})

test('Picker with selfControlProps keeps the value of its parent after a scroll', async () => {
  const wheel = createRef<PickerHandle<number>>()
  const at = (key: number) => <Picker ref={wheel} data={data} selfControlProps selectedValue={key} />
  await render(at(1))
  await turnTo(43 * 3)
  expect(wheel.current?.selected).toBe(data[1])
  await screen.rerender(at(4))
  expect(wheel.current?.selected).toBe(data[4])
  await screen.rerender(at(7))
  expect(wheel.current?.selected).toBe(data[4])
})

test('Picker keeps a pressed entry selected while the wheel scrolls past others', async () => {
  const wheel = createRef<PickerHandle<number>>()
  await render(<Picker ref={wheel} data={data} selectedValue={0} />)
  await act(() => jest.advanceTimersByTime(60))
  await fireEvent.press(screen.getByText('四'))
  for (const y of [0, 20, 43 * 2]) {
    await fireEvent.scroll(screen.getByTestId('wheel'), { nativeEvent: { contentOffset: { x: 0, y } } })
    await act(() => jest.advanceTimersByTime(300))
  }
  expect(wheel.current?.selected).toBe(data[4])
  await turnTo(43)
  expect(wheel.current?.selected).toBe(data[1])
})

test('Wheels: two wheels that stop together both report their value', async () => {
  const columns = () => (['from', 'to'] as const).map(id => ({ id, items: data }))
  const listener = jest.fn()
  await render(<Wheels rules={{ columns }} chosen={{ from: 0, to: 0 }} onChange={listener} />)
  const [from, to] = screen.getAllByText('三')
  await act(() => {
    for (const entry of [from, to]) entry?.props.onPress?.()
  })
  expect(listener).toHaveBeenLastCalledWith({ from: 3, to: 3 })
})
