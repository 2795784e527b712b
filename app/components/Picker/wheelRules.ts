import type { ChoiceEntry, ChoiceKey } from './ChoiceEntry'

/** Selected keys by the wheel's name; booleans are checkboxes. */
export type Chosen = { [id: string]: ChoiceKey | boolean }

export interface PickerColumn<Id extends string = string> {
  id: Id
  items: readonly ChoiceEntry[]
  /** Label for screen readers. */
  label?: string
  paddingLeft?: number
  paddingRight?: number
}

/** Rules for several wheels, whose options may depend on each other. */
export interface WheelRules<C extends Chosen> {
  columns: (chosen: C) => readonly PickerColumn<keyof C & string>[]
  /** Adjusts the other wheels after one has changed. */
  turned?: (chosen: C, id: keyof C, before: C) => C
}

const placeIn = (items: readonly ChoiceEntry[], key: unknown) => items.findIndex(item => item.key === key)

/** Replaces choices that a wheel lacks by the option in their place, so that the result is always visible. */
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
