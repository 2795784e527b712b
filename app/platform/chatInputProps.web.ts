import { useLayoutEffect } from 'react'
import type { chatInputProps as phone, useGrowth as usePhone } from './chatInputProps'

/** The IME uses the same key to confirm a word. */
const isSend = ({ key, shiftKey, isComposing, keyCode }: KeyboardEvent) =>
  key === 'Enter' && !shiftKey && !isComposing && keyCode !== 229

export const chatInputProps: typeof phone = send => ({
  multiline: true,
  rows: 1,
  enterKeyHint: 'send',
  onKeyPress: event => {
    if (!isSend(event.nativeEvent as unknown as KeyboardEvent)) return
    event.preventDefault()
    void send()
  },
  style: { fieldSizing: 'content' } as object,
})

/** For Safari before 26.2. */
export const useGrowth: typeof usePhone = (field, text) =>
  // biome-ignore lint/correctness/useExhaustiveDependencies: a text needs its room
  useLayoutEffect(() => {
    const area = field.current as unknown as HTMLTextAreaElement | null
    if (!area || CSS.supports('field-sizing', 'content')) return
    area.style.height = 'auto'
    area.style.height = `${area.scrollHeight}px`
    // The changed height has scrolled the end of a long text out of sight.
    if (area.selectionStart === area.value.length) area.scrollTop = area.scrollHeight
  }, [field, text])
