import type { WheelRules } from '#/components/Picker/wheelRules'
import { i } from '#/core/ServiceHub'
import { CodeDictionary } from '#/data/CodeDictionary'

export const ages = CodeDictionary['4006']

const ANY = '0'

const endsFor = (start: string) =>
  start === ANY ? [{ key: '', value: '' }] : ages.all.slice(ages.all.findIndex(({ key }) => key === start) + 1)

/** Wheels for an age range; without a lower end there is no upper one. `any` is the text for "no limit". */
export const ageWheels = (any = i('不限')): WheelRules<{ start: string; end: string }> => ({
  columns: ({ start }) => [
    { id: 'start', label: i('年龄'), items: [{ key: ANY, value: any }, ...ages.all.slice(0, -1)] },
    { id: 'end', label: i('年龄'), items: endsFor(start) },
  ],
  turned: ({ start, end }) => {
    const ends = endsFor(start)
    return { start, end: ends.some(({ key }) => key === end) ? end : (ends[0]?.key ?? '') }
  },
})
