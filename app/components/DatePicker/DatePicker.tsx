import { type Ref, useImperativeHandle, useState } from 'react'
import { type WheelLook, Wheels } from '#/components/Picker/Wheels'
import { keepValidChoices } from '#/components/Picker/wheelRules'
import { type DateType, dateWheels, type PickedDate, startOf } from './dateWheels'

interface Props extends WheelLook {
  /** "YYYY-MM-DD" or "YYYY-MM"; today by default. */
  defaultValue?: string
  minYear?: number
  type?: DateType
  onValueChange?: (date: PickedDate) => void
  ref?: Ref<PickedDate>
}

/** Wheels for year and month of a past date. Read the date by a `ref`. */
export const DatePicker = ({ defaultValue, minYear, type, onValueChange, ref, ...look }: Props) => {
  const [{ rules, read }] = useState(() => dateWheels({ type, minYear }))
  const [day, setDay] = useState(() => keepValidChoices(rules, startOf(defaultValue)))
  useImperativeHandle(ref, () => read(day), [read, day])
  return (
    <Wheels
      {...look}
      rules={rules}
      chosen={day}
      onChange={turned => {
        setDay(turned)
        onValueChange?.(read(turned))
      }}
    />
  )
}
