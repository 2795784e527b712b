import { observableRef } from 'mobx'

export interface Option {
  readonly key: string
  readonly value: string
}

interface Section {
  title: string
  /** Empty while they are on their way. */
  options: readonly Option[]
  /** The key that means no limit. */
  any: string
  /** Only one of them holds. */
  isSingle?: boolean
  /** A second press does not take it back. */
  stays?: boolean
  /** Chips to a line. */
  columns?: 2 | 3 | 4
}

/** The chosen keys after a press, in a filter that offers an entry for no limit: that one never stands beside another. */
export const toggleOption = (
  chosen: readonly string[],
  key: string,
  { any, isSingle, stays }: Pick<Section, 'any' | 'isSingle' | 'stays'>,
) => {
  if (key === any) return [any]
  if (stays && chosen.includes(key)) return chosen
  const others = isSingle ? [] : chosen.filter(one => one !== any && one !== key)
  const next = chosen.includes(key) ? others : [...others, key]
  return next.length ? next : [any]
}

type Chosen<Name extends string> = Record<Name, readonly string[]>

/** What is chosen in the sections of a filter. The filter edits a copy; what it hands back is the screen's own. */
export class FilterChoice<Name extends string> {
  @observableRef accessor sections: Record<Name, Section>
  @observableRef accessor chosen: Chosen<Name>

  constructor(sections: Record<Name, Section>, chosen: Partial<Chosen<Name>> = {}) {
    this.sections = sections
    this.chosen = { ...this.none(), ...chosen }
  }

  get names() {
    return Object.keys(this.sections) as Name[]
  }

  press = (name: Name, key: string) => {
    this.chosen = { ...this.chosen, [name]: toggleOption(this.chosen[name], key, this.sections[name]) }
  }

  clear = () => {
    this.chosen = this.none()
  }

  /** Options that have come from the server. */
  fill = (options: Partial<Record<Name, readonly Option[]>>) => {
    const filled = this.names.map(name => [
      name,
      { ...this.sections[name], options: options[name] ?? this.sections[name].options },
    ])
    this.sections = Object.fromEntries(filled)
  }

  /** The chosen keys, in the order of the options. */
  keysOf = (name: Name) => {
    const chosen = this.chosen[name]
    return this.sections[name].options.flatMap(({ key }) => (chosen.includes(key) ? [key] : []))
  }

  isLimited = (name: Name) => !this.chosen[name].includes(this.sections[name].any)

  private none() {
    return Object.fromEntries(this.names.map(name => [name, [this.sections[name].any]])) as unknown as Chosen<Name>
  }
}
