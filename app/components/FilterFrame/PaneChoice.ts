import { observableRef } from 'mobx'
import { toggled } from '#/core/tool'
import type { Option } from './FilterChoice'

export interface Pane {
  title: string
  /** `chosen` is the text among the selected options, if it differs. */
  options: readonly (Option & { chosen?: string })[]
  /** Single choice. */
  isSingle?: boolean
  /** The option for all others, with its text. */
  all?: { key: string; text: string }
}

/** Selected keys after a press; selecting all others also selects the option for all. */
const pressed = ({ options, isSingle, all }: Pane, chosen: readonly string[], key: string): readonly string[] => {
  const has = chosen.includes(key)
  if (isSingle) return has ? [] : [key]
  if (!all) return toggled(chosen, key)
  if (key === all.key) return has ? [] : options.map(option => option.key)
  if (has) return chosen.filter(one => one !== key && one !== all.key)
  const next = [...chosen, key]
  return next.length === options.length - 1 && !next.includes(all.key) ? [...next, all.key] : next
}

/** Selection in a filter with a menu of sections. An empty selection means no limit. */
export class PaneChoice<Name extends string> {
  readonly panes: Readonly<Record<Name, Pane>>
  @observableRef accessor chosen: ReadonlyMap<Name, readonly string[]>

  /** Visible sections. */
  readonly names: readonly Name[]

  /** Drops keys that a section does not offer. */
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

  /** Selected options, each with a function that removes it. */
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
