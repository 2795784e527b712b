import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native'
import { ActionSheet } from './ActionSheet'

// Tests the sheet for Android; iPhones draw their own.
jest.mock('#/platform/sheet', () => ({ systemSheet: undefined }))
jest.mock('#/platform/layer', () => jest.requireActual('#/platform/layer.ts'))

beforeEach(() => jest.useFakeTimers())

const ask = async (...options: string[]) => {
  const answer = jest.fn()
  await act(async () => void ActionSheet.ask(options).then(answer))
  // Ignored: the second press of the double tap that opened the sheet.
  await fireEvent.press(screen.getByText(options[0] ?? ''))
  await act(() => jest.advanceTimersByTimeAsync(300))
  return { hears: (index: number) => waitFor(() => expect(answer).toHaveBeenCalledWith(index)) }
}

test('a choice answers with its place, turning away with the last one', async () => {
  await render(<ActionSheet />)
  const chosen = await ask('链接', '图片', '取消')
  await fireEvent.press(screen.getByText('图片'))
  await chosen.hears(1)
  expect(screen.queryByTestId('sheet')).toBeNull()

  const left = await ask('链接', '图片', '取消')
  await fireEvent(screen.getByTestId('sheet'), 'requestClose')
  await left.hears(2)
})

test('a further question takes the place of an open one', async () => {
  await render(<ActionSheet />)
  const former = await ask('链接', '图片', '取消')
  const latter = await ask('删除', '取消')
  await former.hears(2)
  await fireEvent.press(screen.getByText('删除'))
  await latter.hears(0)
})
