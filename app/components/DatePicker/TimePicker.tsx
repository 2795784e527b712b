import { type Ref, useImperativeHandle, useState } from 'react'
import { Wheels } from '#/components/Picker/Wheels'
import { keepValidChoices } from '#/components/Picker/wheelRules'
import { timeWheels } from './timeWheels'

interface Props {
  onValueChange?: (time: string) => void
  ref?: Ref<{ readonly value: string }>
}

/** Picks a time within the next 60 days, as "YYYY-MM-DD HH:mm". */
export const TimePicker = ({ onValueChange, ref }: Props) => {
  const [{ rules, start, read }] = useState(timeWheels)
  const [time, setTime] = useState(() => keepValidChoices(rules, start))
  useImperativeHandle(ref, () => ({ value: read(time) }), [read, time])
  return (
    <Wheels
      rules={rules}
      chosen={time}
      onChange={turned => {
        setTime(turned)
        onValueChange?.(read(turned))
      }}
    />
  )
}
