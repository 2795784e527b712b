import { observableRef } from 'mobx'
import { LoadState } from '#/components/DetailFrame/LoadState'
import { CONST, nav } from '#/core/ServiceHub'
import type { EngineerCondition } from '#contract'
import { certificates } from '../shared/certificates'
import { entriesOf } from '../shared/entriesOf'

export type ItKeywordSelection = Required<Pick<EngineerCondition, 'workLanguage' | 'workProject' | 'role' | 'qualify'>>
type Name = keyof ItKeywordSelection

export interface ITCaseKeywordParams extends Partial<ItKeywordSelection> {
  /** "talent" adds languages and phases. */
  mod?: 'talent'
}

/** A chip with its ids. */
interface Keyword {
  key: string
  value: string
  ids: readonly string[]
}
interface ItKeywordGroup {
  kind: string
  type: Name
  columns: 2 | 4
  tags: readonly Keyword[]
}

const keywordsOf = async (group: string) =>
  (await entriesOf(group)).map(({ key, value }): Keyword => ({ key, value, ids: [key] }))
const withoutAny = (tags: readonly Keyword[]) => tags.filter(({ key }) => key !== CONST.UNLIMIT.ITWORKLANGUAGE)

export class ITCaseKeywordModel {
  @observableRef accessor data: readonly ItKeywordGroup[] = []
  @observableRef accessor chosen: ItKeywordSelection
  readonly arrival = new LoadState()
  private readonly isTalent: boolean

  constructor({ mod, workLanguage = [], workProject = [], role = [], qualify = [] }: ITCaseKeywordParams) {
    this.isTalent = mod === 'talent'
    this.chosen = { workLanguage, workProject, role, qualify }
  }

  open = () => this.initData()

  initData = () =>
    this.arrival.of(async () => {
      const [languages, phases, roles, papers] = await Promise.all([
        keywordsOf('Env/DevLang'),
        keywordsOf('WorkProcess'),
        keywordsOf('Role'),
        certificates(),
      ])
      const forTalents: ItKeywordGroup[] = [
        { kind: '開発言語', type: 'workLanguage', columns: 4, tags: withoutAny(languages) },
        { kind: '作業工程', type: 'workProject', columns: 2, tags: withoutAny(phases) },
      ]
      this.data = [
        ...(this.isTalent ? forTalents : []),
        { kind: '役割', type: 'role', columns: 2, tags: roles },
        { kind: '資格証明', type: 'qualify', columns: 2, tags: papers },
      ]
    })

  /** Chips of a group that contains a selection. */
  chosenIn = ({ type, tags }: ItKeywordGroup) =>
    tags.flatMap(({ key, ids }) => (ids.some(id => this.chosen[type].includes(id)) ? [key] : []))

  onKeywordPress = ({ type, tags }: ItKeywordGroup, pressed: string) => {
    const ids = tags.find(({ key }) => key === pressed)?.ids ?? []
    const others = this.chosen[type].filter(id => !ids.includes(id))
    const isOn = others.length < this.chosen[type].length
    this.chosen = { ...this.chosen, [type]: isOn ? others : [...others, ...ids] }
  }

  onClearPress = () => {
    this.chosen = { workLanguage: [], workProject: [], role: [], qualify: [] }
  }

  onSavePress = () => nav.ok(this.chosen)
}
