import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native'
import { AskedSheet } from '#/components/BottomSheet/AskedSheet'
import { TextSheet } from './TextSheet'

test('a text that was only looked at is not sent: a colleague may have written a newer one', async () => {
  const save = jest.fn(async () => {})
  await render(<AskedSheet />)
  const confirm = async (text?: string) => {
    await act(async () => void TextSheet.ask({ title: '公司简介', text: '旧的', limit: 500, save }))
    // So soon a press is the second tap of what has led here.
    await act(() => new Promise(passed => setTimeout(passed, 300)))
    if (text) await fireEvent.changeText(screen.getByLabelText('公司简介'), text)
    await fireEvent.press(screen.getByRole('button', { name: '确定' }))
    await waitFor(() => expect(screen.queryByLabelText('公司简介')).toBeNull())
  }
  await confirm()
  expect(save).not.toHaveBeenCalled()
  await confirm('新的')
  expect(save).toHaveBeenCalledWith('新的')
})
