/**
 * Forms that ask before they are left with unsaved changes. A new form with an `exit` gets a row, with a line for each
 * field.
 */
import type { EditedText } from '#/components/TextEditor/EditedText'
import type { Exit } from '#/core/tool'
import { itCompany, itProject } from '#/testing/resume'
import { ItBasicInformationModel } from './account/ItBasicInformation/ItBasicInformationModel'
import { EditCompanyModel } from './corp/EditCompany/EditCompanyModel'
import { ItWorkExperienceModel } from './itresume/ItWorkExperience/ItWorkExperienceModel'
import { ProjectExperienceModel } from './itresume/ProjectExperience/ProjectExperienceModel'
import { ITCaseItemModel } from './publish/ITCaseItem/ITCaseItemModel'
import { AdvantageModel } from './resume/Advantage/AdvantageModel'
import { EducateModel } from './resume/Educate/EducateModel'
import { WorkExperienceModel } from './resume/WorkExperience/WorkExperienceModel'

const itExperience = [itCompany]

/** A form as it was opened, and what a person may change in it. */
const form = <Form extends { exit: Exit }>(open: () => Form, ...changes: ((form: Form) => unknown)[]) =>
  changes.map(change => () => {
    const opened = open()
    const before = opened.exit.isChanged
    change(opened)
    return [before, opened.exit.isChanged]
  })
const forms = {
  'a company of an IT resume': form(
    () => new ItWorkExperienceModel({ itExperience, index: 0 }),
    company => company.onTextChange('远桥'),
    company => Object.assign(company, { period: { start: '201901', end: '現在' } }),
    company => Object.assign(company, { itProject: [] }),
  ),
  'a project of an IT resume': form(
    () => new ProjectExperienceModel({ mod: 'itResume', itExperience, index: 0, subIndex: 0 }),
    edited => edited.onCaseChangeText('POS'),
    edited => Object.assign(edited, { project: { ...itProject, role: ['leader'] } }),
  ),
  'the person of an IT resume': form(
    () => new ItBasicInformationModel({ mod: 'resume', data: { avatar: 'a' } }),
    person => person.onNameChange('林悦'),
    person => person.onSexChange({ id: 'F' }),
    person => person.onSavePhotoPress('b'),
    person => person.onYearsInJapanChange('3'),
    person => Object.assign(person, { birth: '1995-05-05' }),
    person => Object.assign(person, { language: { japanese: '0003' } }),
  ),
  'a text of its own page': [
    () => new AdvantageModel({ vantage: '认真' }),
    () => new WorkExperienceModel({}),
    () => new ITCaseItemModel({ title: '備考', content: '週1回' }),
  ].flatMap(open => form<EditedText>(open, edited => edited.onChangeText('认真负责'))),
  'a new school': form(
    () => new EducateModel({}),
    school => school.onSchoolNameChangeText('早稻田大学'),
    school => school.onProfessionNameChangeText('日语'),
    school => Object.assign(school, { degree: '0005' }),
    school => Object.assign(school, { start: '2019', end: '2023' }),
  ),
  'the own company': form(
    () => new EditCompanyModel(),
    company => company.onTextChange('site', 'https://kivo.example'),
    company => company.images.set(['photo']),
    company => company.certification.set(['paper']),
  ),
}

test.each(Object.entries(forms))('%s: whatever is changed is not thrown away without a question', (_, changes) => {
  expect(changes.map(change => change())).toEqual(changes.map(() => [false, true]))
})
