import type { ComponentProps } from 'react'
import { FormRow } from './FormRow'
import { RowInput } from './RowInput'

type Props = ComponentProps<typeof RowInput> & Pick<ComponentProps<typeof FormRow>, 'need'>

/** A row with a text field. */
export const InputRow = ({ need, ...input }: Props) => (
  <FormRow label={input.label} need={need}>
    <RowInput {...input} />
  </FormRow>
)
