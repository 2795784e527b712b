import { observableRef } from 'mobx'
import { Options } from '#/components/Options/Options'
import { i } from '#/core/ServiceHub'
import { BasicInfoOptions } from '#/data/BasicInfoOptions'
import type { GroupedEntry } from '#/data/CodeDictionary'
import type { Entry } from '../UserRegisterData'
import { CRegisterTitle } from '../widgets/CRegisterTitle'
import { type StepProps, wizardPage } from '../wizardPage'

const { experienceData, expStatusData, unExpStatusData } = BasicInfoOptions

class StatusForm {
  @observableRef accessor cIdentity: Entry | undefined
  @observableRef accessor cIdentityStatus: GroupedEntry | undefined

  constructor({ userData }: StepProps) {
    this.cIdentity = userData.cIdentity
    this.cIdentityStatus = userData.cIdentityStatus
  }

  get valid() {
    return this.cIdentityStatus !== undefined
  }
  get answers() {
    const { cIdentity, cIdentityStatus } = this
    return { cIdentity, cIdentityStatus }
  }

  onPressIdentity = (identity: Entry) => {
    this.cIdentity = identity
    this.cIdentityStatus = undefined
  }
  onPressStatus = (status: GroupedEntry) => {
    this.cIdentityStatus = status
  }
}

export const CRegisterStepStatus = wizardPage({
  form: StatusForm,
  endText: '完 成',
  draw: ({ form }) => (
    <>
      <CRegisterTitle type="first" content="当前身份" />
      <Options label={i('当前身份')} data={experienceData} value={form.cIdentity} onPress={form.onPressIdentity} />
      {form.cIdentity && (
        <>
          <CRegisterTitle type="first" content="求职状态" />
          <Options
            label={i('求职状态')}
            mark="before"
            data={form.cIdentity.key === '1' ? expStatusData : unExpStatusData}
            value={form.cIdentityStatus}
            onPress={form.onPressStatus}
          />
        </>
      )}
    </>
  ),
})
