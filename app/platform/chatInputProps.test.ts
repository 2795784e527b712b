import { chatInputProps } from './chatInputProps.web'

test.each([
  ['sends', { key: 'Enter' }, 1],
  ['with Shift adds a line', { key: 'Enter', shiftKey: true }, 0],
  ['ends the word that is being composed', { key: 'Enter', isComposing: true }, 0],
  ['ends it in browsers that tell so by a number', { key: 'Enter', keyCode: 229 }, 0],
])('in a browser the return key %s', (_, nativeEvent, times) => {
  const send = jest.fn()
  const preventDefault = jest.fn()
  chatInputProps(send).onKeyPress?.({ nativeEvent, preventDefault } as never)
  expect([send, preventDefault].map(({ mock }) => mock.calls.length)).toEqual([times, times])
})
