import { isEqual } from 'es-toolkit/predicate/isEqual'
import { observable, observableRef } from 'mobx'
import { FilterChoice } from '#/components/FilterFrame/FilterChoice'
import type { SliderRange } from '#/components/FilterFrame/FilterFrame'
import type { SliderEntry } from '#/core/helper/sliders'
import { CONST, helper, i, nav } from '#/core/ServiceHub'
import { CodeDictionary } from '#/data/CodeDictionary'
import type { CandidateCondition } from '#contract'

/** State of the filter page; missing fields have their default. */
export interface SearchFilterState {
  status?: string[]
  language?: string[]
  customAge?: SliderRange
  customExperience?: SliderRange
  customSalary?: SliderRange
}

export interface SearchFilterAnswer {
  /** Empty without a limit. */
  filterCondition: SearchFilterState
  /** Fields for the opener's condition. */
  searchCondition: Required<
    Pick<CandidateCondition, 'status' | 'language' | 'ageFrom' | 'ageTo' | 'customSalary' | 'customExperience'>
  >
}

export interface SearchFilterParams {
  condition: SearchFilterState
  kind: 'employee' | 'arbeit'
}

const ANY = { status: '0000', language: CONST.UNLIMIT.LANGUAGE }

/** A scale with two thumbs. */
class Scale {
  readonly data: readonly SliderEntry[]
  @observableRef accessor range: SliderRange

  constructor(data: readonly SliderEntry[], range?: SliderRange) {
    this.data = data
    this.range = range ?? this.whole
  }

  get whole() {
    return { start: this.data[0]?.key ?? '', end: this.data.at(-1)?.key ?? '' }
  }

  get isLimited() {
    return !isEqual(this.range, this.whole)
  }

  /** Selected values; a thumb at its end of the scale sets no limit. */
  get values() {
    const value = (key: string) => this.data.find(entry => entry.key === key)?.value
    return { from: value(this.range.start), to: value(this.range.end) }
  }

  change = (range: SliderRange) => {
    this.range = range
  }
}

export class SearchFilterModel {
  readonly choice: FilterChoice<'language' | 'status'>
  readonly experience: Scale
  readonly salary: Scale
  readonly age: Scale
  @observable accessor scrollEnabled = true
  private readonly hasSalary: boolean

  constructor({ condition, kind }: SearchFilterParams) {
    const { status, language, customAge, customExperience, customSalary } = condition
    this.hasSalary = kind === 'employee'
    this.choice = new FilterChoice(
      {
        language: { title: i('日语等级'), options: CodeDictionary['1008'].all, any: ANY.language },
        status: {
          title: i('求职状态'),
          options: [{ key: ANY.status, value: i('全部') }, ...CodeDictionary['4002'].all],
          any: ANY.status,
        },
      },
      { ...(status && { status }), ...(language && { language }) },
    )
    this.experience = new Scale(helper.workingYearsData(), customExperience)
    this.salary = new Scale(helper.employeeSalary(), customSalary)
    this.age = new Scale(helper.ageData(), customAge)
  }

  onHold = (isHeld: boolean) => {
    this.scrollEnabled = !isHeld
  }

  onClearPress = () => {
    this.choice.clear()
    for (const scale of [this.experience, this.salary, this.age]) scale.change(scale.whole)
  }

  onSavePress = () => {
    const { choice, experience, salary, age, hasSalary } = this
    const isPaid = hasSalary && salary.isLimited
    const limited = (name: 'language' | 'status') => (choice.isLimited(name) ? choice.keysOf(name) : [])
    const isLimited = isPaid || experience.isLimited || age.isLimited || choice.names.some(choice.isLimited)
    const state: SearchFilterState = {
      status: choice.keysOf('status'),
      language: choice.keysOf('language'),
      customAge: age.range,
      customExperience: experience.range,
      ...(hasSalary && { customSalary: salary.range }),
    }
    const { whole, range, values } = age
    const answer: SearchFilterAnswer = {
      filterCondition: isLimited ? state : {},
      searchCondition: {
        status: limited('status'),
        language: limited('language'),
        ageFrom: range.start === whole.start ? '' : (values.from ?? ''),
        ageTo: range.end === whole.end ? '' : (values.to ?? ''),
        customExperience: experience.isLimited
          ? { experienceFrom: experience.values.from, experienceTo: experience.values.to }
          : {},
        customSalary: isPaid ? { salaryFrom: salary.values.from, salaryTo: salary.values.to } : {},
      },
    }
    nav.ok(answer)
  }
}
