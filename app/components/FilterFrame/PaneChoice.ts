import { observableRef } from 'mobx'
import { toggled } from '#/core/tool'
import type { Option } from './FilterChoice'

export interface Pane {
  title: string
  /** With what stands among the conditions that were chosen, where that differs. */
  options: readonly (Option & { chosen?: string })[]
  /** Only one of them holds. */
  isSingle?: boolean
  /** The option that stands for all of them, and what is said then. */
  all?: { key: string; text: string }
}

/** The keys after a press on one; whoever has chosen all others has chosen the one that stands for them, too. */
const pressed = ({ options, isSingle, all }: Pane, chosen: readonly string[], key: string): readonly string[] => {
  const has = chosen.includes(key)
  if (isSingle) return has ? [] : [key]
  if (!all) return toggled(chosen, key)
  if (key === all.key) return has ? [] : options.map(option => option.key)
  if (has) return chosen.filter(one => one !== key && one !== all.key)
  const next = [...chosen, key]
  return next.length === options.length - 1 && !next.includes(all.key) ? [...next, all.key] : next
}

/** What is chosen in a filter that shows its sections side by side with their titles. Nothing chosen: no limit. */
export class PaneChoice<Name extends string> {
  readonly panes: Readonly<Record<Name, Pane>>
  @observableRef accessor chosen: ReadonlyMap<Name, readonly string[]>

  /** Those that are shown. */
  readonly names: readonly Name[]

  /** Keys that a section does not offer are left out. */
  constructor(
    panes: Record<Name, Pane>,
    chosen: Partial<Record<Name, readonly string[]>>,
    isShown: (name: Name) => boolean = () => true,
  ) {
    const names = Object.keys(panes) as Name[]
    this.panes = panes
    this.names = names.filter(isShown)
    const known = (name: Name) => panes[name].options.flatMap(({ key }) => (chosen[name]?.includes(key) ? [key] : []))
    this.chosen = new Map(names.map(name => [name, known(name)]))
  }

  get count() {
    return this.names.reduce((sum, name) => sum + this.of(name).length, 0)
  }

  of = (name: Name) => this.chosen.get(name) ?? []

  press = (name: Name, key: string) => this.set(name, pressed(this.panes[name], this.of(name), key))

  /** What limits the list, each with what takes it away. */
  get marks() {
    return this.names.flatMap(name => {
      const { all, options } = this.panes[name]
      const chosen = this.of(name)
      if (all && chosen.includes(all.key)) return [{ id: name, text: all.text, remove: () => this.set(name, []) }]
      return chosen.map(key => {
        const option = options.find(option => option.key === key)
        return {
          id: `${name} ${key}`,
          text: option?.chosen ?? option?.value ?? '',
          remove: () =>
            this.set(
              name,
              this.of(name).filter(one => one !== key),
            ),
        }
      })
    })
  }

  clear = () => {
    this.chosen = new Map()
  }

  private set(name: Name, keys: readonly string[]) {
    this.chosen = new Map(this.chosen).set(name, keys)
  }
}
