import type { ChoiceEntry, ChoiceKey } from './ChoiceEntry'

/** What stands on each of some wheels, by the wheel's name; also a tick beside them. */
export type Chosen = { [id: string]: ChoiceKey | boolean }

export interface PickerColumn<Id extends string = string> {
  id: Id
  items: readonly ChoiceEntry[]
  /** What the wheel is for, for screen readers. */
  label?: string
  paddingLeft?: number
  paddingRight?: number
}

/** Wheels whose lists may follow from what stands on the others. */
export interface WheelRules<C extends Chosen> {
  columns: (chosen: C) => readonly PickerColumn<keyof C & string>[]
  /** What becomes of the others once one has been turned. */
  turned?: (chosen: C, id: keyof C, before: C) => C
}

const placeIn = (items: readonly ChoiceEntry[], key: unknown) => items.findIndex(item => item.key === key)

/** Where a list does not hold what is chosen, the entry in its place is: nothing is answered that nobody saw. */
export const keepValidChoices = <C extends Chosen>({ columns }: WheelRules<C>, chosen: C, before = chosen): C => {
  let now = chosen
  for (const [at, { id }] of columns(chosen).entries()) {
    const items = columns(now)[at]?.items ?? []
    if (placeIn(items, now[id]) >= 0) continue
    const place = Math.max(placeIn(columns(before)[at]?.items ?? [], before[id]), 0)
    const entry = items[Math.min(place, items.length - 1)]
    if (entry) now = { ...now, [id]: entry.key }
  }
  return now
}

export const turn = <C extends Chosen>(rules: WheelRules<C>, before: C, id: keyof C, key: C[keyof C]): C => {
  const chosen = { ...before, [id]: key }
  return keepValidChoices(rules, rules.turned?.(chosen, id, before) ?? chosen, before)
}
