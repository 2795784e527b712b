import { chatInputProps } from './chatInputProps.web'

test.each([
  ['sends the message', { key: 'Enter' }, 1],
  ['with Shift adds a line', { key: 'Enter', shiftKey: true }, 0],
  ['does not send while a word is being composed', { key: 'Enter', isComposing: true }, 0],
  ['does not send during a composition that only key code 229 reveals', { key: 'Enter', keyCode: 229 }, 0],
])('chatInputProps(): in a browser, the Enter key %s', (_, nativeEvent, times) => {
  const send = jest.fn()
  const preventDefault = jest.fn()
  chatInputProps(send).onKeyPress?.({ nativeEvent, preventDefault } as never)
  expect([send, preventDefault].map(({ mock }) => mock.calls.length)).toEqual([times, times])
})
