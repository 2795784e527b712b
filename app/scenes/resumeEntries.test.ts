/** Forms for one entry of a resume: saving without a change keeps it, and removing it keeps the others. */

import { nav } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { sayYes } from '#/testing/questions'
import { itCompany as company, job, itProject as project, school } from '#/testing/resume'
import { server } from '#/testing/server'
import type { ResumeRecord } from '#contract'
import { ItEducateModel } from './itresume/ItEducate/ItEducateModel'
import { ItWorkExperienceModel } from './itresume/ItWorkExperience/ItWorkExperienceModel'
import { ProjectExperienceModel } from './itresume/ProjectExperience/ProjectExperienceModel'
import { EducateModel } from './resume/Educate/EducateModel'
import { HopeModel } from './resume/Hope/HopeModel'
import { JobModel } from './resume/Job/JobModel'
import { WorkExperienceModel } from './resume/WorkExperience/WorkExperienceModel'

const resume = {
  _id: 'resume',
  education: ['2015', '2010', '2005'].map(start => ({ ...school, start })),
  experience: ['2020-01', '2018-01', '2016-01'].map(start => ({ ...job, start })),
  itExperience: ['202001', '201801', '201601'].map(start => ({ ...company, start })),
} satisfies Partial<ResumeRecord>

/** Called with the list that the form's opener shows. */
const listener = jest.fn()
const resumeModel = { updateEducation: listener, setExperience: listener, skills: { tag: '日语' } }
const opened = { index: 1, resumeModel }
const { education, experience: data, itExperience } = resume
const schoolOf = (form: EducateModel | ItEducateModel) => ({
  save: form.onSaveEducatePress,
  remove: form.onRemovePress,
})
/** Forms for an entry of a resume's list, opened with the middle one. */
const forms = {
  education: () => schoolOf(new EducateModel({ ...opened, data: education })),
  'education of an engineer': () => schoolOf(new ItEducateModel({ ...opened, data: education })),
  experience: () => {
    const form = new JobModel({ ...opened, data })
    return { save: form.onNextPress, remove: form.onRemovePress }
  },
  itExperience: () => {
    const form = new ItWorkExperienceModel({ itExperience, index: 1 })
    return { save: form.onSavePress, remove: form.onRemovePress }
  },
}

test.each(Object.entries(forms))(
  'form for %s: saving an unchanged entry keeps it, removing it keeps the others',
  async (name, open) => {
    appModel.user = { _id: 'me', phone: '1' }
    sayYes()
    const field = name.split(' ')[0] as 'education'
    let sent: Partial<ResumeRecord> | undefined
    server.answers['/api/resume/get'] = resume
    server.answers['/api/resume/update'] = ({ data }: { data: Partial<ResumeRecord> }) => {
      sent = data
      return data
    }
    await open().save()
    expect(sent).toEqual({ [field]: resume[field] })
    await open().remove()
    const left = resume[field].filter((_, index) => index !== 1)
    expect(sent).toEqual({ [field]: left })
    if (name !== 'itExperience') expect(listener.mock.calls.map(([list]) => list)).toEqual([resume[field], left])
    listener.mockClear()
  },
)

test('HopeModel: the last job wish cannot be removed', () => {
  const wish = (intentionsLength: number) => new HopeModel({ title: '', hopeId: 'wish', intentionsLength })
  expect([wish(1).mayRemove, wish(2).mayRemove]).toEqual([false, true])
})

test('HopeModel saves an unchanged job wish whole, also with more cities than can be chosen', async () => {
  appModel.user = { _id: 'me', phone: '1' }
  jest.spyOn(nav, 'of').mockReturnValue({ isOpen: true, ok: jest.fn(), cancel: jest.fn() })
  const wish = {
    position: '0101',
    industry: ['01', '02'],
    place: ['130001', '270008', '010006', '470007'],
    salary: { from: '20', to: '25' },
    skill: ['tag'],
  }
  const known = { ...wish, _id: 'wish' }
  server.answers['/api/hope/get'] = known
  server.answers['/api/hope/list'] = { items: [known] }
  server.answers['/api/tag/list'] = { items: [{ _id: 'tag', name: '日语' }] }
  const sent = jest.fn()
  server.answers['/api/hope/update'] = sent
  const form = new HopeModel({ title: '', hopeId: 'wish' })
  await form.fetch()
  await form.onSavePress()
  expect(sent).toHaveBeenCalledWith({ id: 'wish', data: wish })
})

test('WorkExperienceModel returns an unchanged job description unchanged', () => {
  jest.spyOn(nav, 'cancel').mockReturnValue()
  const setWorkDescription = jest.fn()
  new WorkExperienceModel({ jobModel: { workDescription: '销售', setWorkDescription } }).onSavePress()
  expect(setWorkDescription).toHaveBeenCalledWith('销售')
})

test('HopeModel and JobModel drop the skills if another kind of work is chosen', () => {
  const skills = [{ key: 'tag', value: '日语' }]
  const wish = Object.assign(new HopeModel({ title: '' }), { positionKey: '0101', skills })
  wish.setPosition({ key: '0101' })
  expect(wish.skills).toEqual(skills)
  wish.setPosition({ key: '0301' })
  const work = new JobModel({ ...opened, data: resume.experience })
  work.setPosition({ key: '0301' })
  expect([wish.skills, work.tags]).toEqual([[], []])
})

test('ProjectExperienceModel saves an unchanged project whole, and removes only the opened one', async () => {
  appModel.user = { _id: 'me', phone: '1' }
  sayYes()
  const own = { categoryId: 'r', group: 'Role', value: '通訳', createBy: 'me' }
  const itProject = ['EC', 'POS', 'CRM'].map(caseName => ({ ...project, caseName, customCategory: [own] }))
  const companies = itExperience.map(entry => ({ ...entry, itProject }))
  let sent = {}
  server.answers['/api/resume/get'] = { _id: 'resume', itExperience: companies }
  server.answers['/api/resume/update'] = ({ data }: { data: Partial<ResumeRecord> }) => {
    sent = data
    return data
  }
  await new ProjectExperienceModel({ mod: 'itResume', itExperience: companies, index: 1, subIndex: 1 }).onSavePress()
  expect(sent).toEqual({ itExperience: companies })
  // Simulates an entry added in another window.
  const added = { ...project, caseName: 'ERP' }
  const now = companies.map((entry, index) => (index === 1 ? { ...entry, itProject: [...itProject, added] } : entry))
  server.answers['/api/resume/get'] = { _id: 'resume', itExperience: now }
  await new ProjectExperienceModel({ mod: 'itResume', itExperience: companies, index: 1, subIndex: 1 }).onRemovePress()
  const left = itProject.filter(({ caseName }) => caseName !== 'POS')
  expect(sent).toEqual({
    itExperience: companies.map((entry, index) => (index === 1 ? { ...entry, itProject: [...left, added] } : entry)),
  })
})
