import { isEqual } from 'es-toolkit/predicate/isEqual'
import { observable, observableRef } from 'mobx'
import { FilterChoice } from '#/components/FilterFrame/FilterChoice'
import { CONST, helper, i, nav } from '#/core/ServiceHub'
import { CodeDictionary } from '#/data/CodeDictionary'
import type { EmployeeCondition } from '#contract'

type Narrowed = Pick<EmployeeCondition, 'experience' | 'language' | 'customSalary'>

export interface EmployeeFilterParams {
  /** Present filter of the opener's list; missing fields set no limit. */
  condition?: Narrowed
}

export interface EmployeeFilterAnswer {
  /** State of the filter page; empty without a limit. */
  filterCondition: object
  /** Fields for the condition of the opener's list. */
  searchCondition: Required<Narrowed>
}

const { EXPERIENCE, LANGUAGE } = CONST.UNLIMIT

export class EmployeeFilterModel {
  readonly choice: FilterChoice<'experience' | 'language'>
  readonly customSalaryData = helper.employeeSalary()
  @observableRef accessor customSalary: { start: string; end: string }
  @observable accessor scrollEnabled = true

  constructor({ condition: { experience, language, customSalary } = {} }: EmployeeFilterParams) {
    this.choice = new FilterChoice(
      {
        experience: { title: i('经验要求'), options: CodeDictionary['1010'].all, any: EXPERIENCE },
        language: { title: i('语言要求'), options: CodeDictionary['1008'].all, any: LANGUAGE },
      },
      { ...(experience?.length && { experience }), ...(language?.length && { language }) },
    )
    const { start, end } = this.ends
    const at = (amount?: string | number) => this.customSalaryData.find(({ value }) => value === amount)?.key
    this.customSalary = { start: at(customSalary?.salaryFrom) ?? start, end: at(customSalary?.salaryTo) ?? end }
  }

  onSliderValueChange = (range: { start?: string; end?: string }) => {
    this.customSalary = { ...this.customSalary, ...range }
  }

  onHold = (isHeld: boolean) => {
    this.scrollEnabled = !isHeld
  }

  onClearPress = () => {
    this.choice.clear()
    this.customSalary = this.ends
  }

  onSavePress = () => {
    const { choice, customSalary, customSalaryData } = this
    const keys = (name: 'experience' | 'language') => (choice.isLimited(name) ? choice.keysOf(name) : [])
    const amount = (key: string) => customSalaryData.find(entry => entry.key === key)?.value
    const hasSalary = !isEqual(customSalary, this.ends)
    const isLimited = hasSalary || choice.names.some(choice.isLimited)
    const answer: EmployeeFilterAnswer = {
      filterCondition: isLimited
        ? { experience: choice.keysOf('experience'), language: choice.keysOf('language'), customSalary }
        : {},
      searchCondition: {
        experience: keys('experience'),
        language: keys('language'),
        customSalary: hasSalary ? { salaryFrom: amount(customSalary.start), salaryTo: amount(customSalary.end) } : {},
      },
    }
    nav.ok(answer)
  }

  private get ends() {
    const first = this.customSalaryData[0]
    const last = this.customSalaryData.at(-1)
    return { start: first?.key ?? '', end: last?.key ?? '' }
  }
}
