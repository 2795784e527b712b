import type { ComponentProps } from 'react'
import { FormRow } from './FormRow'
import { RowInput } from './RowInput'

type Props = ComponentProps<typeof RowInput> & Pick<ComponentProps<typeof FormRow>, 'need'>

/** A line of a form to type in. */
export const InputRow = ({ need, ...input }: Props) => (
  <FormRow label={input.label} need={need}>
    <RowInput {...input} />
  </FormRow>
)
