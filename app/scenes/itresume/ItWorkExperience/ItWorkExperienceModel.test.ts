import { nav, toast } from '#/core/ServiceHub'
import { keptForms } from '#/core/screen/keptForms'
import { appModel } from '#/core/store/AppModel'
import { unsaved } from '#/platform/unsaved'
import { server } from '#/testing/server'
import type { ItExperience, ItProject } from '#contract'
import { ItWorkExperienceModel } from './ItWorkExperienceModel'

test('a new company whose answer was lost is there once, also when its name is corrected before the next press', async () => {
  appModel.user = { _id: 'me', phone: '81' }
  jest.spyOn(toast, 'show').mockImplementation()
  jest.spyOn(nav, 'of').mockReturnValue({ isOpen: true, ok: jest.fn(), cancel: jest.fn() })
  let itExperience: ItExperience[] = []
  let isLost = true
  server.answers['/api/resume/get'] = () => ({ _id: 'r', itExperience })
  server.answers['/api/resume/update'] = ({ data }: { data: { itExperience: ItExperience[] } }) => {
    itExperience = data.itExperience
    return isLost ? new Error('no line') : { itExperience }
  }
  const model = new ItWorkExperienceModel({ itExperience: [] })
  model.period = { start: '202004', end: '現在' }
  model.itProject = [{ caseName: '保守' } as ItProject]
  for (const name of ['カガ', 'カガリ']) {
    model.onTextChange(name)
    await model.onSavePress()
    isLost = false
  }
  expect(itExperience.map(({ company }) => company)).toEqual(['カガリ'])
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
