import { itcase, nav } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { server } from '#/testing/server'
import { ItQualificationModel } from './ItQualificationModel'

const ok = jest.fn()
jest.spyOn(nav, 'of').mockReturnValue({ isOpen: true, ok, cancel: jest.fn() })
const go = jest.spyOn(nav, 'go')
const own = { group: 'Lang/JapaneseQualify', categoryId: 'own', value: '会話検定', createBy: 'me' }
const toeic = { categoryId: '300', score: '800' }

test('ItQualificationModel saves custom certificates with the resume, and deletes removed ones', async () => {
  appModel.user = { _id: 'me' }
  const sent: unknown[] = []
  const old = { ...own, categoryId: 'old' }
  server.answers = {
    '/api/resume/get': { _id: 'r' },
    '/api/category/list': { items: [old], totalItems: 1, options: {} },
    '/api/category/upsertFromResume': (body: unknown) => void sent.push(body),
  }
  await itcase.category()
  const model = new ItQualificationModel({ japaneseQualify: ['old'], englishQualification: [toeic] })
  go.mockResolvedValueOnce({ selectList: [own], otherCategory: [old, own] })
  await model.onListPress('japaneseQualify')
  go.mockResolvedValueOnce({ selectList: [{ ...toeic, value: 'TOEIC' }], otherCategory: [old, own] })
  await model.onListPress('englishQualification')
  expect(go).toHaveBeenLastCalledWith('itCaseFilterCondition', expect.objectContaining({ selected: [toeic] }))
  await model.onSavePress()
  const lists = { skillQualification: [], japaneseQualify: ['own'], englishQualification: [toeic] }
  expect(ok).toHaveBeenCalledWith({ ...lists, otherQualification: [] })
  expect(sent).toEqual([{ datas: [own], removeIds: ['old'] }])
})

test('ItQualificationModel returns its lists to the form of an offered engineer, and sends nothing', async () => {
  server.asked = []
  const model = new ItQualificationModel({ mod: 'publishTalent', japaneseQualify: ['own'], otherCategory: [own] })
  go.mockResolvedValueOnce('書道二段')
  await model.onWritePress()
  go.mockResolvedValueOnce('')
  await model.onWritePress()
  await model.onSavePress()
  expect(ok).toHaveBeenLastCalledWith({
    skillQualification: [],
    japaneseQualify: ['own'],
    englishQualification: [],
    otherQualification: ['書道二段'],
    otherCategory: [own],
  })
  expect(server.asked).toEqual([])
})
