import { FilterChoice } from '#/components/FilterFrame/FilterChoice'
import { CONST, i, nav } from '#/core/ServiceHub'
import { CodeDictionary } from '#/data/CodeDictionary'
import type { ArbeitCondition } from '#contract'

/** Contains a code for "no limit" instead of an empty value. */
export type ArbeitFilterValues = Pick<ArbeitCondition, 'language' | 'workSystem' | 'salary'>

const { LANGUAGE, WORKSYSTEM, SALARY } = CONST.UNLIMIT

export class ArbeitFilterModel {
  readonly choice: FilterChoice<keyof ArbeitFilterValues>

  constructor({ language = [], workSystem = [], salary }: Partial<ArbeitFilterValues>) {
    this.choice = new FilterChoice(
      {
        language: { title: i('语言要求'), options: CodeDictionary['1008'].all, any: LANGUAGE },
        workSystem: { title: i('工作制度'), options: CodeDictionary['2002'].all, any: WORKSYSTEM },
        salary: { title: i('期望薪资'), options: CodeDictionary['2003'].all, any: SALARY, isSingle: true },
      },
      { language, workSystem, salary: salary ? [salary] : [] },
    )
  }

  onClearPress = () => this.choice.clear()

  onSavePress = () => {
    const { keysOf } = this.choice
    const answer: ArbeitFilterValues = {
      language: keysOf('language'),
      workSystem: keysOf('workSystem'),
      salary: keysOf('salary')[0] ?? SALARY,
    }
    nav.ok(answer)
  }
}
