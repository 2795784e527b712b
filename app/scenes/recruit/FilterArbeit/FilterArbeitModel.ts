import { FilterChoice } from '#/components/FilterFrame/FilterChoice'
import { CONST, i, nav } from '#/core/ServiceHub'
import { CodeDictionary } from '#/data/CodeDictionary'

export interface FilterArbeitValues {
  experience: string[]
  language: string[]
  salary: string
}

const { EXPERIENCE, LANGUAGE, SALARY } = CONST.UNLIMIT

export class FilterArbeitModel {
  readonly choice: FilterChoice<'experience' | 'language'>
  /** Returned unchanged: the screen has no field for it. */
  private salary: string

  constructor({ experience = [], language = [], salary = SALARY }: Partial<FilterArbeitValues>) {
    this.salary = salary
    this.choice = new FilterChoice(
      {
        experience: { title: i('经验要求'), options: CodeDictionary['1010'].all, any: EXPERIENCE },
        language: { title: i('语言要求'), options: CodeDictionary['1008'].all, any: LANGUAGE },
      },
      { experience, language },
    )
  }

  onClearPress = () => {
    this.choice.clear()
    this.salary = SALARY
  }

  onSavePress = () => {
    const { keysOf } = this.choice
    const answer: FilterArbeitValues = {
      experience: keysOf('experience'),
      language: keysOf('language'),
      salary: this.salary,
    }
    nav.ok(answer)
  }
}
