import type { sendingField as phone } from './sendingField'

/** Who writes Chinese or Japanese ends a word with the same key. */
const isSend = ({ key, shiftKey, isComposing, keyCode }: KeyboardEvent) =>
  key === 'Enter' && !shiftKey && !isComposing && keyCode !== 229

export const sendingField: typeof phone = send => ({
  multiline: true,
  enterKeyHint: 'send',
  onKeyPress: event => {
    if (!isSend(event.nativeEvent as unknown as KeyboardEvent)) return
    event.preventDefault()
    void send()
  },
  style: { fieldSizing: 'content' } as object,
})
