import { PickerModal } from '#/components/PickerModal/PickerModal'
import { error, nav, toast } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { SYSTEM } from '#/data/codes'
import { server } from '#/testing/server'
import { ITCaseKeywordModel } from '../ITCaseKeyword/ITCaseKeywordModel'
import { ITCaseSearchConditionModel, type ItSearchData } from '../ITCaseSearchCondition/ITCaseSearchConditionModel'
import { SearchPersonListModel } from '../SearchPersonList/SearchPersonListModel'
import { ITCaseSearchPersonListModel } from './ITCaseSearchPersonListModel'

const go = jest.spyOn(nav, 'go').mockResolvedValue(undefined)
const perform = jest.spyOn(error, 'perform').mockResolvedValue(undefined)
const show = jest.spyOn(toast, 'show').mockImplementation(() => {})

const category = (group: string, categoryId: string, createBy = SYSTEM) => ({
  group,
  categoryId,
  value: `${group} ${categoryId}`,
  sort: Number(categoryId),
  createBy,
})
const categories = [
  category('Env/DevLang', '100'),
  category('Env/DevLang', '1'),
  category('Env/DevLang', '2', 'somebody'),
  category('WorkProcess', '3'),
  category('Role', '4'),
  category('Qualify/Azure', '5'),
  category('Qualify/Azure', '6'),
  category('Qualify/JAVA', '7'),
]

beforeEach(() => {
  jest.clearAllMocks()
  server.asked.length = 0
  server.answers = {
    '/api/userAccessLog/getSearchNum': ({ searchUpdate }: { searchUpdate: boolean }) => ({
      count: searchUpdate ? 9 : 10,
      message: '',
    }),
    '/api/category/list': ({ condition }: { condition: { groupprefix: string } }) => ({
      items: categories.filter(({ group }) => group.startsWith(condition.groupprefix)),
    }),
  }
  appModel.user = { _id: 'me', setting: { identity: 'recruit' } }
})

const nothing: ItSearchData = {
  workProject: [],
  language: [],
  experience: [''],
  ageStart: '',
  ageEnd: '',
  sex: '',
  searchContent: '',
}

test('ITCaseSearchConditionModel passes the chosen conditions to the search', async () => {
  const model = new ITCaseSearchConditionModel({})
  await model.onSearch()
  expect(go).toHaveBeenCalledWith('itCaseSearchPersonList', { mod: undefined, data: nothing })
  expect([model.searchNumber, model.getAgeName]).toEqual([9, '不問'])

  const ask = jest.spyOn(PickerModal, 'ask').mockResolvedValue({ start: '0002', end: '0004' })
  await model.onAgePress()
  const { turned } = ask.mock.calls[0]?.[0] ?? {}
  expect(turned?.({ start: '0003', end: '0005' }, 'start', {})).toEqual({ start: '0003', end: '0004' })
  expect(model.getAgeName).toBe('20〜40')
})

test('ITCaseSearchConditionModel does not search without a chosen case, or if the quota fails', async () => {
  const model = new ITCaseSearchConditionModel({ mod: 'talent' })
  model.kind = 'position'
  await model.onSearch()
  expect([show.mock.calls, server.asked]).toEqual([[['案件を選択してください']], []])
  server.answers['/api/userAccessLog/getSearchNum'] = new Error('no line')
  await new ITCaseSearchConditionModel({ mod: 'talent' }).onSearch()
  expect([perform.mock.calls.length, go.mock.calls]).toEqual([1, []])
})

test.each([
  ['seekers', undefined, nothing, ['100'], [false]],
  ['engineers of partners', 'talent', nothing, [], [false, false]],
  ['engineers of partners for an IT case', 'talent', { workProject: ['3'], workLanguage: ['1'] }, ['1'], [false, true]],
] as const)('ITCaseSearchPersonListModel sends filter and keyword for %s', async (_, mod, data, workLanguage, isOn) => {
  const sent: { condition?: { searchContent?: string } }[] = []
  const answer = (body: object) => {
    sent.push(body)
    return { items: [], totalItems: 0, options: {} }
  }
  Object.assign(server.answers, { '/api/user/itRecommend': answer, '/api/itTalent/recommend': answer })
  const model = new ITCaseSearchPersonListModel({ mod, data: data as ItSearchData })
  expect([model.condition.workLanguage, model.ways.map(way => way.isOn)]).toEqual([workLanguage, isOn])
  model.onTextChange('C++ (Qt)  ')
  model.onEnterPress()
  await (mod ? model.talents : model.persons).refresh()
  expect(sent[0]?.condition).toMatchObject({ searchContent: 'C\\+\\+ \\(Qt\\)', ...(mod && { boss: 'me' }) })
})

test('the lists of search results for people apply all fields of their filters', async () => {
  const seekers = new SearchPersonListModel({ kind: 'employee', params: { position: '0101', searchContent: 'C++' } })
  seekers.onTextChange('')
  seekers.onSearchPress()
  go.mockResolvedValueOnce({ filterCondition: { sex: 'F' }, searchCondition: { sex: 'F', ageFrom: 20 } } as never)
  await seekers.onFilterPress()
  expect(seekers.condition).toEqual({ position: '0101', searchContent: '', sex: 'F', ageFrom: 20 })

  const engineers = new ITCaseSearchPersonListModel({ data: nothing })
  const filter = { language: ['n1'], experience: ['3'], startTime: '0001', workProject: ['3'], workLanguage: ['1'] }
  go.mockResolvedValueOnce({ condition: filter } as never)
  await engineers.onFilterPress()
  expect(engineers.condition).toMatchObject(filter)
})

test('ITCaseKeywordModel selects all ids of a keyword, and offers only those of the system', async () => {
  const ok = jest.spyOn(nav, 'ok').mockReturnValue()
  const model = new ITCaseKeywordModel({ mod: 'talent', qualify: ['6', '7'] })
  await model.open()
  const [languages, , , papers] = model.data
  if (!languages || !papers) throw new Error('a group is missing')
  expect(languages.tags.map(({ key }) => key)).toEqual(['1'])
  expect(model.chosenIn(papers)).toEqual(['java', 'azure'])
  model.onKeywordPress(papers, 'azure')
  expect(model.chosen.qualify).toEqual(['7'])
  model.onKeywordPress(papers, 'azure')
  model.onKeywordPress(languages, '1')
  model.onSavePress()
  expect(ok).toHaveBeenCalledWith({ workLanguage: ['1'], workProject: [], role: [], qualify: ['7', '5', '6'] })

  const others = new ITCaseKeywordModel({ workLanguage: ['1'] })
  await others.open()
  expect([others.data.map(({ type }) => type), others.chosen.workLanguage]).toEqual([['role', 'qualify'], ['1']])
})
