import { CodeDictionary, type CodeEntry } from '#/data/CodeDictionary'

export interface SliderEntry {
  key: string
  value: string | number
  /** Hides the label of a stop. */
  display?: 'none'
}

/** Adds stops between the entries of a code list, one after each entry from `after` on. */
const withStops = (
  entries: readonly CodeEntry[],
  { after, firstKey, values }: { after: string; firstKey: number; values: number[] },
): SliderEntry[] => {
  const first = entries.findIndex(({ key }) => key === after)
  return entries.flatMap((entry, index): SliderEntry[] => {
    const value = values[index - first]
    const { key, value: label } = entry
    const stop = { key: String(firstKey + index - first).padStart(4, '0'), value: value ?? 0, display: 'none' } as const
    return [{ key, value: label }, ...(value === undefined ? [] : [stop])]
  })
}

export const ageData = () =>
  withStops(CodeDictionary['4006'].all, { after: '0002', firstKey: 8, values: [25, 35, 45, 55, 65] })
export const employeeSalary = () =>
  withStops(CodeDictionary['2004'].all, { after: '0000', firstKey: 7, values: [10, 30, 50, 70, 90] })
export const workingYearsData = () =>
  withStops(CodeDictionary['4005'].all, { after: '0001', firstKey: 7, values: [1, 3, 5, 7, 9] })
