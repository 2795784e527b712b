/** Forms that ask before they discard changes. A new form with an `exit` needs a row, with a line for each field. */
import type { TextEditorModel } from '#/components/TextEditor/TextEditorModel'
import { places } from '#/core/router/places'
import { router } from '#/core/router/router'
import { mountedScreens } from '#/core/screen/mountedScreens'
import { restorableForms } from '#/core/screen/restorableForms'
import type { LeaveGuard } from '#/core/tool'
import { restorableFormStore } from '#/platform/restorableFormStore'
import { begunForms } from '#/shell/openForms'
import { itCompany, itProject } from '#/testing/resume'
import { BasicInformationModel } from './account/BasicInformation/BasicInformationModel'
import { CardModel } from './account/Card/CardModel'
import { CardV2Model } from './account/CardV2/CardV2Model'
import { ItBasicInformationModel } from './account/ItBasicInformation/ItBasicInformationModel'
import { EditCompanyModel } from './corp/EditCompany/EditCompanyModel'
import { AddFriendModel } from './friends/AddFriend/AddFriendModel'
import { ItEducateModel } from './itresume/ItEducate/ItEducateModel'
import { ItWorkExperienceModel } from './itresume/ItWorkExperience/ItWorkExperienceModel'
import { ProjectExperienceModel } from './itresume/ProjectExperience/ProjectExperienceModel'
import { CreateCompanyModel } from './publish/CreateCompany/CreateCompanyModel'
import { ITCaseItemModel } from './publish/ITCaseItem/ITCaseItemModel'
import { AdvantageModel } from './resume/Advantage/AdvantageModel'
import { EducateModel } from './resume/Educate/EducateModel'
import { JobModel } from './resume/Job/JobModel'
import { WorkExperienceModel } from './resume/WorkExperience/WorkExperienceModel'

const itExperience = [itCompany]

/** Opens a form and lists its editable fields. */
const form = <Form extends { exit: LeaveGuard }>(open: () => Form, ...changes: ((form: Form) => unknown)[]) =>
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
    company => Object.assign(company, { changes: [{ key: 0 }] }),
  ),
  'a project of an IT resume': form(
    () => new ProjectExperienceModel({ mod: 'itResume', itExperience, index: 0, subIndex: 0 }),
    edited => edited.onCaseChangeText('POS'),
    edited => Object.assign(edited, { project: { ...itProject, role: ['leader'] } }),
  ),
  'the basic information of an IT resume': form(
    () => new ItBasicInformationModel({ mod: 'resume', data: { avatar: 'a' } }),
    person => person.onNameChange('林悦'),
    person => person.onSexChange({ id: 'F' }),
    person => person.onSavePhotoPress('b'),
    person => person.onYearsInJapanChange('3'),
    person => Object.assign(person, { birth: '1995-05-05' }),
    person => Object.assign(person, { language: { japanese: '0003' } }),
  ),
  'a text on its own page': [
    () => new AdvantageModel({ vantage: '认真' }),
    () => new WorkExperienceModel({}),
    () => new ITCaseItemModel({ title: '備考', content: '週1回' }),
  ].flatMap(open => form<TextEditorModel>(open, edited => edited.onChangeText('认真负责'))),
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

test.each(Object.entries(forms))('form for %s: leaving asks first after a change of any field', (_, changes) => {
  expect(changes.map(change => change())).toEqual(changes.map(() => [false, true]))
})

const education = [{ school: '一大', degree: '0005', start: '2014', end: '2018', major: '日语', degreeType: '1' }]
const experience = [{ company: 'ホシ', content: '接客', start: '2019-04', end: '2020-03', position: '0101', skill: [] }]
const school = { schoolName: '早稻田大学', degree: '0006', start: '2019', end: '2021', professionName: '法学' }
const card = { name: '林', companyName: 'ホシ', position: '人事', email: 'lin@kivo.example' }
const friend = { friendId: 'a', filterKind: 'b', age: '', yearsInJapan: '', hometown: '' }
const person = { name: '林悦', yearsInJapan: '3', birth: '1995-05-05', language: { japanese: '0003' } }

/** Forms that close without a question, or only ask while they are new. */
test.each<[string, () => { isForm: true }, object]>([
  ['a school', () => new EducateModel({ index: 0, data: education }), school],
  ['a school of an engineer', () => new ItEducateModel({ index: 0, data: education }), school],
  ['a job', () => new JobModel({ index: 0, data: experience }), { companyName: '远桥', workDescription: '翻译' }],
  ['the basic information', () => new BasicInformationModel({ mod: 'resume' }), person],
  ['the basic information of an engineer', () => new ItBasicInformationModel({ mod: 'resume' }), person],
  ['a friend request', () => new AddFriendModel({ data: friend }), { comment: '我们是同学' }],
  ['a business card', () => new CardModel({}), card],
  ['a business card of the IT side', () => new CardV2Model(), card],
  [
    'a company',
    () => new CreateCompanyModel({ cardModel: { setCompName() {} } }),
    { name: '株式会社ホシ', sizeValue: '1' },
  ],
])('form for %s: corrections are restored after the phone has ended the app', async (_, open, written) => {
  jest.useFakeTimers()
  const left = Object.assign(open(), written)
  places.set(left, 'key')
  jest.spyOn(mountedScreens, 'get').mockReturnValue(left)
  jest.spyOn(router, 'routes').mockReturnValue([{ key: 'key', name: 'form' }])
  await restorableForms.persist('me', begunForms())
  await restorableFormStore.load()
  const model = open()
  restorableForms.restore('me', { scene: 'form', model })
  expect(model).toMatchObject(written)
})
