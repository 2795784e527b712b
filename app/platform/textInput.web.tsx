import { type ComponentProps, useRef } from 'react'
import { TextInput as System } from 'react-native'
import { FigureInput, isForFigures } from './figureInput'
import { fullField } from './fullField'

type Props = ComponentProps<typeof System>

const toEnd = ({ target }: { target: unknown }) => {
  // A field for an email address has no selection.
  if (!(target instanceof HTMLElement && 'selectionStart' in target) || target.selectionStart === null) return
  const field = target as HTMLInputElement
  field.setSelectionRange(field.value.length, field.value.length)
}

export const TextInput = ({ onFocus, ...given }: Props) => {
  const isNew = useRef(given.autoFocus)
  const input: Props = {
    ...given,
    onChangeText: fullField.watched(given),
    onFocus: event => {
      // A browser opens a text with the cursor in front of it, where nobody writes on.
      if (isNew.current) toEnd(event)
      isNew.current = false
      onFocus?.(event)
    },
  }
  return isForFigures(input) ? <FigureInput {...input} /> : <System {...input} />
}
