import { observable } from 'mobx'
import { EducationForm, type EducationKind, type EducationParams } from '#/components/EducationForm/EducationForm'
import type { ChoiceEntry } from '#/components/Picker/ChoiceEntry'
import { askOne } from '#/components/PickerModal/askOne'
import { CONST, emitter, i, nav } from '#/core/ServiceHub'
import type { ValidationRule } from '#/core/tool'
import { BasicInfoOptions } from '#/data/BasicInfoOptions'
import { CodeDictionary } from '#/data/CodeDictionary'
import type { ResumeEducation } from '#contract'

export interface EducateParams extends EducationParams {
  mod?: 'resume' | 'friends' | 'job'
}

const kind: EducationKind = {
  missing: {
    school: i('请输入学校名称'),
    degree: i('请选择学历'),
    period: i('请选择时间段'),
    major: i('请输入专业名称'),
  },
  degreeFirst: i('请先选择学历'),
  period: i('请选择时间段'),
  asksInWords: false,
  leave: 'content',
  removal: [i('确定删除该教育经历吗？'), { yes: i('删除') }],
  // Keeps the number of years after the start.
  follow: (ends, _, place) => ends[place],
}

/** Degrees with full-time and part-time studies. */
const typed = ['0004', '0005', '0006', '0007']

export class EducateModel extends EducationForm {
  @observable accessor degreeType: string
  private readonly mod: EducateParams['mod']

  constructor({ mod, ...params }: EducateParams) {
    super(params, kind)
    this.mod = mod
    this.degreeType = this.entry.before?.degreeType ?? ''
  }

  get educate() {
    return CodeDictionary['4003'].text(this.degree)
  }
  get educateType() {
    return BasicInfoOptions.educationTypeData.find(({ key }) => key === this.degreeType)?.value ?? ''
  }
  get asksType() {
    return typed.includes(this.degree)
  }

  showEducateTypeSelect = async () => {
    this.degreeType = (await this.choose(BasicInfoOptions.educationTypeData, this.degreeType)) ?? this.degreeType
  }

  private choose = (items: readonly ChoiceEntry<string>[], chosen: string) => askOne(i('请选择学历'), items, chosen)
  protected async askDegree() {
    const degree = await this.choose(CodeDictionary['4003'].all, this.degree)
    if (degree && !typed.includes(degree)) this.degreeType = ''
    return degree
  }

  protected override get furtherChecks(): ValidationRule[] {
    return [[this.asksType && !this.degreeType, i('请选择学历类型')]]
  }
  protected override get furtherFields() {
    return { degreeType: this.degreeType }
  }

  protected override saved(education: ResumeEducation[]) {
    if (this.mod === CONST.MOD.FRIENDS) return nav.of(this).ok({ education })
    emitter.emit('reloadUserData')
    return super.saved(education)
  }
}
