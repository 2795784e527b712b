import { observable } from 'mobx'
import type { ChoiceEntry } from '#/components/Picker/ChoiceEntry'
import type { WheelRules } from '#/components/Picker/wheels'
import { askOne } from '#/components/PickerModal/askOne'
import { PickerModal } from '#/components/PickerModal/PickerModal'
import { changeResumeList, newestFirst } from '#/core/actions/changeResumeList'
import { CONST, emitter, error, i, nav, toast } from '#/core/ServiceHub'
import { ask, leaving, oneAtATime, passes } from '#/core/tool'
import { BasicInfoOptions } from '#/data/BasicInfoOptions'
import { CodeDictionary } from '#/data/CodeDictionary'
import type { ResumeEducation } from '#contract'

export interface EducateParams {
  /** The place of the entry to change; a new one without it. */
  index?: number
  /** The entries as the opener shows them. */
  data?: ResumeEducation[]
  mod?: 'resume' | 'friends' | 'job'
  resumeModel?: { updateEducation(list: ResumeEducation[]): void }
}

const kind = {
  field: 'education',
  same: ['school', 'degree', 'start', 'end', 'major', 'degreeType'],
  sort: newestFirst,
} as const

/** Degrees of which there are two types, and degrees without a major. */
const typed = ['0004', '0005', '0006', '0007']
const general = ['0001', '0003']

const FIRST = 1990
const LONG_AGO = `${FIRST}以前`

const years = (from: number, to: number): ChoiceEntry<string>[] =>
  Array.from({ length: to - from + 1 }, (_, at) => String(to - at)).map(year => ({ key: year, value: year }))

/** An end follows its start by one to eight years. */
const periodWheels = (): WheelRules<{ start: string; end: string }> => {
  const longAgo = { key: LONG_AGO, value: i(LONG_AGO) }
  const starts = [...years(FIRST, new Date().getFullYear()), longAgo]
  const ends = (start: string) => (start === LONG_AGO ? [longAgo] : years(Number(start) + 1, Number(start) + 8))
  return {
    columns: ({ start }) => [
      { id: 'start', label: i('开始时间'), items: starts },
      { id: 'end', label: i('结束时间'), items: ends(start) },
    ],
    // The end keeps its place: as many years after the start as before.
    turned: ({ start, end }, id, before) => {
      const place = ends(before.start).findIndex(({ key }) => key === before.end)
      return { start, end: id === 'start' ? (ends(start)[place]?.key ?? end) : end }
    },
  }
}

export class EducateModel {
  @observable accessor schoolName: string
  @observable accessor degree: string
  @observable accessor degreeType: string
  @observable accessor start: string
  @observable accessor end: string
  @observable accessor professionName: string

  readonly isNew: boolean
  /** The last entry of a resume stays. */
  readonly mayRemove: boolean
  private readonly params: EducateParams
  private readonly before?: ResumeEducation
  private readonly once = oneAtATime()
  private readonly exit = leaving(
    () => [this.schoolName, this.degree, this.start, this.professionName].some(Boolean) && this.isNew,
    'content',
  )

  constructor(params: EducateParams) {
    const { index, data = [] } = params
    this.params = params
    this.isNew = index === undefined
    this.mayRemove = !this.isNew && data.length > 1
    this.before = index === undefined ? undefined : data[index]
    const { school, degree, degreeType, start, end, major }: Partial<ResumeEducation> = this.before ?? {}
    this.schoolName = school ?? ''
    this.degree = degree ?? ''
    this.degreeType = degreeType ?? ''
    this.start = start ?? ''
    this.end = end ?? ''
    this.professionName = major ?? ''
  }

  get educate() {
    return CodeDictionary['4003'].text(this.degree)
  }
  get educateType() {
    return BasicInfoOptions.educationTypeData.find(({ key }) => key === this.degreeType)?.value ?? ''
  }
  get timePeriod() {
    if (!this.start) return ''
    return this.start === LONG_AGO ? i(LONG_AGO) : `${this.start} - ${this.end}`
  }
  get asksType() {
    return typed.includes(this.degree)
  }
  get professionEditable() {
    return this.degree !== '' && !general.includes(this.degree)
  }

  onSchoolNameChangeText = (text: string) => {
    this.schoolName = text
  }
  onProfessionNameChangeText = (text: string) => {
    this.professionName = text
  }

  showEducateSelect = async () => {
    const degree = await this.choose(CodeDictionary['4003'].all, this.degree)
    if (!degree) return
    this.degree = degree
    if (!this.professionEditable) this.professionName = ''
    if (!this.asksType) this.degreeType = ''
  }

  showEducateTypeSelect = async () => {
    this.degreeType = (await this.choose(BasicInfoOptions.educationTypeData, this.degreeType)) ?? this.degreeType
  }

  private choose = (items: readonly ChoiceEntry<string>[], chosen: string) => askOne(i('请选择学历'), items, chosen)

  showTimeSelect = async () => {
    if (!this.degree) return toast.show(i('请先选择学历'))
    const { start, end } = this
    const title = i('请选择时间段')
    const chosen = { start, end }
    const period = await PickerModal.ask({ ...periodWheels(), title, chosen, showChinese: true, validateDate: false })
    if (period) Object.assign(this, period)
  }

  onBackPress = () => this.exit.leave()
  back = () => this.exit.back()

  onSaveEducatePress = () =>
    this.once(async () => {
      const { schoolName, professionName } = this
      const isComplete = passes([
        [!schoolName.trim(), i('请输入学校名称')],
        [!this.degree, i('请选择学历')],
        [this.asksType && !this.degreeType, i('请选择学历类型')],
        [!this.start, i('请选择时间段')],
        [this.professionEditable && !professionName.trim(), i('请输入专业名称')],
      ])
      if (!isComplete) return
      const { degree, start, end, degreeType } = this
      const after = { school: schoolName.trim(), degree, start, end, major: professionName.trim(), degreeType }
      try {
        this.goOn(await changeResumeList(kind, { before: this.before, after }))
      } catch (failure) {
        await error.perform(failure)
      }
    })

  private goOn(education: ResumeEducation[]) {
    const { mod, resumeModel } = this.params
    emitter.emit('perfect')
    if (mod === CONST.MOD.FRIENDS) return nav.of(this).ok({ education })
    emitter.emit('reloadUserData')
    if (!resumeModel) return nav.of(this).isOpen && nav.go('advantage')
    resumeModel.updateEducation(education)
    return nav.of(this).cancel()
  }

  onRemovePress = () =>
    this.once(async () => {
      if (!(await ask(i('确定删除该教育经历吗？'), { yes: i('删除') }))) return
      try {
        this.params.resumeModel?.updateEducation(await changeResumeList(kind, { before: this.before }))
        nav.of(this).cancel()
      } catch (failure) {
        await error.perform(failure)
      }
    })
}
