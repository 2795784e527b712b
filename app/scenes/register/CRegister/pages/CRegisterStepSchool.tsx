import { observable, observableRef } from 'mobx'
import { isPeriod, type Months, Period } from '#/components/Period/Period'
import { hasMajor } from '../registration'
import { CRegisterInput } from '../widgets/CRegisterInput'
import { CRegisterTitle } from '../widgets/CRegisterTitle'
import { type StepProps, wizardPage } from '../wizardPage'

const thisYear = () => new Date().getFullYear()

/** Initial date of graduation: June, four years after the start, if that is in the past. */
const firstEnd = (start?: string) => {
  if (!start) return `${thisYear()}-06`
  const june = `${Number(start.slice(0, 4)) + 4}-06`
  return new Date(`${june}-01`) < new Date() ? june : `${thisYear()}-01`
}

class SchoolForm {
  @observable accessor school: string
  @observable accessor major: string
  @observableRef accessor months: Months
  readonly hasMajor: boolean

  constructor({ userData }: StepProps) {
    this.school = userData.educationSchoolName ?? ''
    this.major = userData.educationSubjectName ?? ''
    this.months = {
      start: userData.educationStartTime?.slice(0, 7),
      end: userData.educationEndTime?.slice(0, 7),
    }
    this.hasMajor = hasMajor(userData.maxLevelEducation)
  }

  get valid() {
    return this.school !== '' && (!this.hasMajor || this.major !== '') && isPeriod(this.months)
  }
  get answers() {
    const { school, major, months } = this
    return {
      educationSchoolName: school,
      educationSubjectName: major,
      educationStartTime: months.start && `${months.start}-01`,
      educationEndTime: months.end && `${months.end}-01`,
    }
  }

  onChangeSchool = (school: string) => {
    this.school = school
  }
  onChangeMajor = (major: string) => {
    this.major = major
  }
  onChangeMonths = (months: Months) => {
    this.months = months
  }
}

export const CRegisterStepSchool = wizardPage({
  form: SchoolForm,
  endText: '完 成',
  draw: ({ form }) => (
    <>
      <CRegisterTitle type="first" content="你毕业于" />
      <CRegisterInput placeholder="请输入你的毕业学校名称" value={form.school} onChangeText={form.onChangeSchool} />
      {form.hasMajor && (
        <>
          <CRegisterTitle type="first" content="你所学的专业" />
          <CRegisterInput placeholder="请输入" value={form.major} onChangeText={form.onChangeMajor} />
        </>
      )}
      <CRegisterTitle type="first" content="就读时间段" />
      <Period
        value={form.months}
        onChange={form.onChangeMonths}
        start={{ placeholder: '入学时间', first: `${thisYear()}-09` }}
        end={{ placeholder: '毕业时间', type: 'delayEnd', first: firstEnd(form.months.start) }}
      />
    </>
  ),
})
