import { nav, toast } from '#/core/ServiceHub'
import { keptForms } from '#/core/screen/keptForms'
import { appModel } from '#/core/store/AppModel'
import { unsaved } from '#/platform/unsaved'
import { server } from '#/testing/server'
import type { ItExperience, ItProject } from '#contract'
import { ItWorkExperienceModel } from './ItWorkExperienceModel'

test.each<[string, string, string, Partial<ItExperience>?]>([
  ['a new company is there once, also when its name is corrected before the next press', 'カガ', 'カガリ', undefined],
  ['a name that is put back is put back on the server, too', 'ソラ', 'カガ', { company: 'カガ' }],
  ['a company that was changed twice is no second one', 'ソラ', 'カガリ', { company: 'カガ', start: '201904' }],
])('after a lost answer: %s', async (_, first, second, before) => {
  appModel.user = { _id: 'me', phone: '81' }
  jest.spyOn(toast, 'show').mockImplementation()
  jest.spyOn(nav, 'of').mockReturnValue({ isOpen: true, ok: jest.fn(), cancel: jest.fn() })
  const itProject = [{ caseName: '保守' } as ItProject]
  let itExperience = before ? [{ company: '', start: '202004', end: '現在', itProject, ...before }] : []
  let isLost = true
  server.answers['/api/resume/get'] = () => ({ _id: 'r', itExperience })
  server.answers['/api/resume/update'] = ({ data }: { data: { itExperience: ItExperience[] } }) => {
    itExperience = data.itExperience
    return isLost ? new Error('no line') : { itExperience }
  }
  const model = new ItWorkExperienceModel({ itExperience, index: before && 0 })
  model.period = { start: '202004', end: '現在' }
  model.itProject = itProject
  for (const name of [first, second]) {
    model.onTextChange(name)
    await model.onSavePress()
    isLost = false
  }
  expect(itExperience.map(({ company }) => company)).toEqual([second])
})

test('what another phone has corrected of a company stays', async () => {
  const seen = { company: 'カガ', start: '201904', end: '現在', itProject: [{ caseName: '保守' } as ItProject] }
  const now = { ...seen, company: 'カガリ' }
  const sent = jest.fn()
  server.answers['/api/resume/get'] = { _id: 'r', itExperience: [now] }
  server.answers['/api/resume/update'] = ({ data }: { data: object }) => sent(data)
  const model = new ItWorkExperienceModel({ itExperience: [seen], index: 0 })
  model.period = { start: '201904', end: '202303' }
  await model.onSavePress()
  expect(sent).toHaveBeenCalledWith({ itExperience: [{ ...now, end: '202303' }] })
})

test('a project that was changed before the phone ended the app is saved with its company', async () => {
  jest.useFakeTimers({ doNotFake: ['queueMicrotask'] })
  const project = { caseName: '保守' } as ItProject
  let itExperience: ItExperience[] = [{ company: 'カガリ', start: '202004', end: '現在', itProject: [project] }]
  server.answers['/api/resume/get'] = () => ({ _id: 'r', itExperience })
  server.answers['/api/resume/update'] = ({ data }: { data: { itExperience: ItExperience[] } }) => {
    itExperience = data.itExperience
    return { itExperience }
  }
  const params = { itExperience, index: 0 }
  const form = (model: ItWorkExperienceModel) => ({ scene: 'itWorkExperience', params, model })
  const left = new ItWorkExperienceModel(params)
  jest.spyOn(nav, 'go').mockResolvedValueOnce({ itProject: { ...project, caseName: '開発' } })
  await left.onToProjectPress(0)
  await keptForms.keep('me', [form(left)])
  await unsaved.find()
  const model = new ItWorkExperienceModel(params)
  keptForms.giveBack('me', form(model))
  await model.onSavePress()
  expect(itExperience[0]?.itProject).toEqual([{ caseName: '開発' }])
  jest.useRealTimers()
})
