import { observableRef } from 'mobx'
import { Options } from '#/components/Options/Options'
import { i } from '#/core/ServiceHub'
import type { Entry } from '#/core/storage/records/UserRegisterData'
import { BasicInfoOptions } from '#/data/BasicInfoOptions'
import { CRegisterTitle } from '../widgets/CRegisterTitle'
import { type StepProps, wizardPage } from '../wizardPage'

const { educationData, educationTypeData } = BasicInfoOptions

class DegreeForm {
  @observableRef accessor degree: Entry | undefined
  @observableRef accessor type: Entry | undefined

  constructor({ userData: { maxLevelEducation, maxLevelEducationType } }: StepProps) {
    this.degree = maxLevelEducation
    this.type = maxLevelEducationType
  }

  /** From 大专 up there are full-time and part-time studies. */
  get hasType() {
    return Number(this.degree?.key) >= 4
  }
  get valid() {
    return this.degree !== undefined && (!this.hasType || this.type !== undefined)
  }
  get answers() {
    const { degree, type, hasType } = this
    return { maxLevelEducation: degree, maxLevelEducationType: type, isShowMaxLevelEducationType: hasType }
  }

  onPress = (degree: Entry) => {
    this.degree = degree
    if (!this.hasType) this.type = undefined
  }
  onPressEduType = (type: Entry) => {
    this.type = type
  }
}

export const CRegisterStepDegree = wizardPage({
  form: DegreeForm,
  draw: ({ form }) => (
    <>
      <CRegisterTitle type="first" content="你的最高学历" />
      <Options label={i('你的最高学历')} mark="after" data={educationData} value={form.degree} onPress={form.onPress} />
      {form.hasType && (
        <>
          <CRegisterTitle type="first" content="类型" />
          <Options
            label={i('类型')}
            mark="after"
            data={educationTypeData}
            value={form.type}
            onPress={form.onPressEduType}
          />
        </>
      )}
    </>
  ),
})
