import type { TextInputProps } from 'react-native'

type Field = Pick<TextInputProps, 'value' | 'maxLength' | 'onChangeText' | 'secureTextEntry' | 'keyboardType'>

/** False for codes, numbers and passwords, which fill their field exactly or are hidden. */
export const isForWords = ({ secureTextEntry, keyboardType = 'default' }: Field) =>
  !secureTextEntry && keyboardType === 'default'

/** Number of letters inserted at once. */
const added = (before: string, after: string) => {
  const most = Math.min(before.length, after.length)
  let start = 0
  let end = 0
  while (start < most && before[start] === after[start]) start++
  while (end < most - start && before.at(-1 - end) === after.at(-1 - end)) end++
  return after.length - start - end
}

/** Notice for pasted text that was silently cut off by `maxLength`. */
export const truncationNotice = {
  show: undefined as (() => void) | undefined,

  /**
   * `mayBeCut` is set by fields that know if they have cut the text; otherwise a text that fills its field may be cut.
   */
  watched: (field: Field) => (text: string, mayBeCut?: boolean) => {
    const { value = '', maxLength, onChangeText } = field
    const isFull = maxLength && isForWords(field) && (mayBeCut ?? text.length >= maxLength)
    if (isFull && added(value, text) > 1) truncationNotice.show?.()
    onChangeText?.(text)
  },
}
