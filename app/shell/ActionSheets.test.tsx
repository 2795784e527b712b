import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native'
import { ActionSheet } from '#/core/feedback/ActionSheet'
import { lastPress } from '#/platform/lastPress'
import { ActionSheets } from './ActionSheets'

// Tests the sheet for Android; iPhones draw their own.
jest.mock('#/platform/sheet', () => ({ systemSheet: undefined }))
jest.mock('#/platform/layer', () => jest.requireActual('#/platform/layer.ts'))

beforeEach(() => {
  jest.useFakeTimers()
  lastPress.forget()
})

const ask = async (...options: string[]) => {
  const answer = jest.fn()
  await act(async () => void ActionSheet.ask(options).then(answer))
  // Ignored: the second press of the double tap that opened the sheet.
  await fireEvent.press(screen.getByText(options[0] ?? ''))
  await act(() => jest.advanceTimersByTimeAsync(300))
  return { hears: (index: number) => waitFor(() => expect(answer).toHaveBeenCalledWith(index)) }
}

test('ActionSheet.ask() returns the index of the choice, and the last one if it is dismissed', async () => {
  await render(<ActionSheets />)
  const chosen = await ask('链接', '图片', '取消')
  await fireEvent.press(screen.getByText('图片'))
  await chosen.hears(1)
  expect(screen.queryByTestId('sheet')).toBeNull()

  const left = await ask('链接', '图片', '取消')
  await fireEvent(screen.getByLabelText('请选择'), 'requestClose')
  await left.hears(2)
})

test('ActionSheet.ask() replaces an open sheet, which returns the index of its last option', async () => {
  await render(<ActionSheets />)
  const former = await ask('链接', '图片', '取消')
  const latter = await ask('删除', '取消')
  await former.hears(2)
  await fireEvent.press(screen.getByText('删除'))
  await latter.hears(0)
})

test.each([
  ['after 300 ms', undefined, 250, 300],
  ['at the point of the press that opened it after a second', { pageX: 90, pageY: 818 }, 700, 1200],
])('an ActionSheet accepts a press %s', async (_, nativeEvent, dropped, heard) => {
  await render(<ActionSheets />)
  const answer = jest.fn()
  lastPress.note({ x: 90, y: 818 }, { id: {}, words: '求职状态' })
  await act(async () => void ActionSheet.ask(['在职', '取消']).then(answer))
  const press = () => fireEvent.press(screen.getByText('在职'), nativeEvent && { nativeEvent })
  await act(() => jest.advanceTimersByTimeAsync(dropped))
  await press()
  await act(() => jest.advanceTimersByTimeAsync(heard - dropped))
  expect(answer).not.toHaveBeenCalled()
  await press()
  await waitFor(() => expect(answer).toHaveBeenCalledWith(0))
})
