import { observable, observableRef } from 'mobx'
import { askOne } from '#/components/PickerModal/askOne'
import { CONST, i, nav } from '#/core/ServiceHub'
import { guardUnsavedChanges, validate } from '#/core/tool'
import { CodeDictionary } from '#/data/CodeDictionary'
import { type Draft, hireTypesOf } from '../PublishPosition/draft'
import { type KindName, kinds } from '../PublishPosition/kinds'

export interface DescriptionParams {
  description: Draft
  publishType: KindName
}
export type Description = Pick<
  Draft,
  'jobContent' | 'requirements' | 'worktime' | 'persons' | 'hireType' | 'hireTypeV2' | 'interviewTimes' | 'other'
>

/** Description of a position. The form only receives it after a confirmation. */
export class PositionDescriptionModel {
  @observable accessor workDescription: string
  @observable accessor qualification: string
  @observable accessor worktime: string
  @observable accessor collectNum: string
  @observable accessor other: string
  @observable accessor interviewTimes: string
  /** Keys in order of selection. */
  @observableRef accessor hireTypes: readonly string[]
  private readonly given: Draft
  private readonly publishType: KindName
  readonly exit: ReturnType<typeof guardUnsavedChanges>

  constructor({ description, publishType }: DescriptionParams) {
    this.given = description
    this.publishType = publishType
    this.workDescription = description.jobContent
    this.qualification = description.requirements
    this.worktime = description.worktime
    this.collectNum = description.persons
    this.other = description.other
    this.interviewTimes = description.interviewTimes
    this.hireTypes = hireTypesOf(description)
    this.exit = guardUnsavedChanges(() => this.description, 'content')
  }

  get situationName() {
    const names = kinds[this.publishType].hireTypes
    return this.hireTypes.map(key => names.text(key)).join(' ')
  }
  get interviewTimesName() {
    return CodeDictionary['1015'].text(this.interviewTimes)
  }
  private get description(): Description {
    // Older positions store a single employment type differently, which is no change.
    const isGiven = hireTypesOf(this.given).join() === this.hireTypes.join()
    return {
      jobContent: this.workDescription,
      requirements: this.qualification,
      worktime: this.worktime,
      persons: this.collectNum,
      hireType: this.hireTypes[0] ?? '',
      hireTypeV2: isGiven ? this.given.hireTypeV2 : [...this.hireTypes],
      interviewTimes: this.interviewTimes,
      other: this.other,
    }
  }

  setWorkDescription = (text: string) => {
    this.workDescription = text
  }
  setQualification = (text: string) => {
    this.qualification = text
  }
  setWorkTime = (text: string) => {
    this.worktime = text
  }
  setOther = (text: string) => {
    this.other = text
  }
  setCollectNum = (text: string) => {
    this.collectNum = text
  }

  onContentPress = () => nav.go('workExperience', { positionDescriptionModel: this })
  onTextPress = (mod: 'qualification' | 'worktime' | 'other') =>
    nav.go('positionDescriptionItem', { positionDescriptionModel: this, mod })

  onPressHireType = async () => {
    const { publishType, hireTypes: chosen } = this
    const answer = await nav.go('positionDescriptionHireType', { publishType, chosen })
    if (answer) this.hireTypes = answer.hireType
  }

  onInterviewPress = async () => {
    const times = await askOne(i('面谈回数'), CodeDictionary['1015'].all, this.interviewTimes)
    if (times !== undefined) this.interviewTimes = times
  }

  onSavePress = () => {
    const isWrong = this.collectNum && !CONST.REG.COLLECTNUM.test(this.collectNum)
    if (validate([[isWrong, i('募集人数应为大于0并且小于1000的整数！')]])) nav.ok(this.description)
  }
}
