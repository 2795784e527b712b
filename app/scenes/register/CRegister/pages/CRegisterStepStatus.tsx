import { Options } from '#/components/Options/Options'
import { i } from '#/core/ServiceHub'
import type { Entry } from '#/core/storage/records/UserRegisterData'
import { BasicInfoOptions } from '#/data/BasicInfoOptions'
import type { GroupedEntry } from '#/data/CodeDictionary'
import { Answers } from '../Answers'
import { CRegisterTitle } from '../widgets/CRegisterTitle'
import { type StepProps, wizardPage } from '../wizardPage'

const { experienceData, expStatusData, unExpStatusData } = BasicInfoOptions

class StatusForm extends Answers<{ cIdentity?: Entry; cIdentityStatus?: GroupedEntry }> {
  constructor({ userData: { cIdentity, cIdentityStatus } }: StepProps) {
    super({ cIdentity, cIdentityStatus })
  }

  get valid() {
    return this.answers.cIdentityStatus !== undefined
  }

  onPressIdentity = (cIdentity: Entry) => this.change({ cIdentity, cIdentityStatus: undefined })
}

export const CRegisterStepStatus = wizardPage({
  form: StatusForm,
  endText: '完 成',
  draw: ({ form }) => (
    <>
      <CRegisterTitle type="first" content="当前身份" />
      <Options
        label={i('当前身份')}
        data={experienceData}
        value={form.answers.cIdentity}
        onPress={form.onPressIdentity}
      />
      {form.answers.cIdentity && (
        <>
          <CRegisterTitle type="first" content="求职状态" />
          <Options
            label={i('求职状态')}
            mark="before"
            data={form.answers.cIdentity.key === '1' ? expStatusData : unExpStatusData}
            value={form.answers.cIdentityStatus}
            onPress={cIdentityStatus => form.change({ cIdentityStatus })}
          />
        </>
      )}
    </>
  ),
})
