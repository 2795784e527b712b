import { fireEvent, render, screen } from '@testing-library/react-native'
import { ScrollView } from 'react-native'
import { KeyboardAwareScrollView } from './KeyboardAwareScrollView'

const mockField = {
  from: 400,
  height: 100,
  measureLayout(_content: unknown, answer: (...box: number[]) => void) {
    answer(0, mockField.from, 300, mockField.height)
  },
}
jest.mock('#/platform/focusedField', () => ({ focusedField: () => mockField }))

test('KeyboardAwareScrollView scrolls only if the focused field grows behind the keyboard', async () => {
  const scrollTo = jest.fn()
  Object.assign(ScrollView.prototype, { scrollTo, getInnerViewRef: () => ({}) })
  await render(<KeyboardAwareScrollView />)
  const list = screen.getByTestId('fields')
  const resize = async (whole: number) => {
    scrollTo.mockClear()
    await fireEvent(list, 'contentSizeChange', 300, whole)
    return scrollTo.mock.calls[0]?.[0].y
  }
  await fireEvent(list, 'layout', { nativeEvent: { layout: { height: 500 } } })
  expect(await resize(900)).toBeUndefined()
  mockField.height += 20
  expect(await resize(920)).toBe(20)
  // A late row below the field.
  expect(await resize(1000)).toBeUndefined()
  mockField.height -= 40
  expect(await resize(960)).toBeUndefined()
  mockField.height += 20
  expect(await resize(980)).toBeUndefined()
})
