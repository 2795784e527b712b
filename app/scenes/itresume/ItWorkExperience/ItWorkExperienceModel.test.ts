import { nav, toast } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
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
