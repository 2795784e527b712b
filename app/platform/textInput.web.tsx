import type { ComponentProps } from 'react'
import { TextInput as System } from 'react-native'
import { FigureInput, isForFigures } from './figureInput'

export const TextInput = (input: ComponentProps<typeof System>) =>
  isForFigures(input) ? <FigureInput {...input} /> : <System {...input} />
