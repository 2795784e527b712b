import { pick } from 'es-toolkit/object/pick'
import { net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { server } from '#/testing/server'
import { settled } from '#/testing/settled'
import { JobHuntModel } from './jobhunt/JobHunt/JobHuntModel'
import { JobHuntArbeitModel } from './jobhunt/JobHuntArbeit/JobHuntArbeitModel'
import { JobHuntEmployeeModel } from './jobhunt/JobHuntEmployee/JobHuntEmployeeModel'
import { JobHuntITCaseModel } from './jobhunt/JobHuntITCase/JobHuntITCaseModel'
import { SearchResumeModel } from './jobhunt/SearchResume/SearchResumeModel'
import { BlackListModel } from './person/BlackList/BlackListModel'
import { MarkedCompanyModel, type MarkedParams } from './person/MarkedCompany/MarkedCompanyModel'
import { MarkListModel } from './person/MarkList/MarkListModel'
import { SettingGreetModel } from './person/SettingGreet/SettingGreetModel'

const [mine, ids] = [{ user: 'me' }, ['one', 'other']]
const search = (kind?: 'arbeit' | 'itcase') => new SearchResumeModel({ kind })
const marked = (mod: MarkedParams['mod']) => new MarkedCompanyModel({ title: '', mod })
const found = { searchName: '', city: '130001', toPersonal: true }
/** Of somebody who has chosen the second of what they look for, and comes back later. */
const second = async <Tab extends { list: Listed }>(open: () => Tab, choose: (tab: Tab) => unknown) => {
  const before = open()
  await before.list.refresh()
  choose(before)
  await settled()
  return open().list
}
interface Listed {
  refresh(): unknown
}

/** What each list shows, by what it asks the server for. */
const lists: { [what: string]: [open: () => Listed | Promise<Listed>, ...asked: (readonly [string, object])[]] } = {
  'people who were blocked': [
    () => new BlackListModel().list,
    ['/api/unlike/blackList', { condition: { types: ['person', 'blacklist'], ...mine } }],
    ['/api/inform/list', { condition: { contents: ['0010', '0009'], ...mine } }],
    ['/api/user/list', { condition: { keys: [...ids, 'reported'] } }],
  ],
  'people who are followed': [
    () => new MarkListModel().list,
    ['/api/message/list', { condition: { contact: true, from: 'me', userLogout: true } }],
    ['/api/user/list', { condition: { keys: ids } }],
  ],
  'companies that are followed': [
    () => marked('markedCompany').companies,
    ['/api/mark/companyList', { condition: { ...mine, type: 'company' } }],
    ['/api/position/list', { condition: { companys: ids, status: '0' } }],
  ],
  'positions that are marked': [
    () => marked('mark').positions,
    ['/api/mark/list', { condition: { ...mine, type: 'position' } }],
    ['/api/position/markedPositions', { condition: { ids, type: '0' } }],
  ],
  'positions that were talked about': [
    () => marked('communication').positions,
    ['/api/message/list', { condition: { from: 'me' } }],
    ['/api/position/markedPositions', { condition: { ids, type: '0' } }],
  ],
  'positions with an interview': [
    () => marked('interview').positions,
    ['/api/delivery/list', { condition: { createBy: 'me', type: 'interview' } }],
    ['/api/position/markedPositions', { condition: { ids, type: '0' } }],
  ],
  'own greetings': [
    () => new SettingGreetModel({ mod: 'recruit' }).list,
    ['/api/greet/list', { condition: { type: 'recruit', createBy: 'me', visible: true } }],
  ],
  'full-time work for a wish': [
    () =>
      second(
        () => new JobHuntEmployeeModel({ model: new JobHuntModel({}) }),
        tab => {
          const [, wish] = tab.position
          if (wish) tab.onPositionPress(wish)
        },
      ),
    [
      '/api/position/recommend',
      {
        condition: {
          ...{ type: '0', position: '0101', places: ['270008'], industry: ['02'], isNotFilterPosition: true },
          ...{ city: '', line: [], station: [] },
        },
      },
    ],
  ],
  'hourly work along a line': [
    () =>
      second(
        () => new JobHuntArbeitModel({ model: new JobHuntModel({}) }),
        tab => {
          const [, line] = tab.chanelItems
          if (line) tab.onStationPress(line)
        },
      ),
    [
      '/api/position/arbeitRecommend',
      {
        condition: {
          ...{ line: '11302', station: ['1130201', '1130205'], type: '1', isNotFilterAddr: true, sort: 'time' },
          ...{ language: ['0001'], workSystem: ['0000'], salary: '0000', arbeitZero: false },
        },
        fetchSkip: { stationSkip: 0 },
      },
    ],
  ],
  'IT cases': [
    () => new JobHuntITCaseModel({ model: new JobHuntModel({}) }).list,
    [
      '/api/position/itCaseList',
      {
        condition: {
          ...{ city: '', line: [], station: [], workLanguage: ['100'], experience: ['100'], startTime: '100' },
          ...{ language: ['100'], workProject: ['100'], toPersonal: true, topPositionIds: [] },
          customSalary: { salaryValue: ['0', '100'], show: true },
        },
      },
    ],
  ],
  'full-time work that was searched for': [
    () => search().jobs,
    ['/api/position/listFromSearchResume', { condition: { ...found, type: '0' } }],
  ],
  'hourly work that was searched for': [
    () => search('arbeit').jobs,
    ['/api/position/listFromSearchResume', { condition: { ...found, type: '1' } }],
  ],
  'IT cases that were searched for': [
    () => search('itcase').cases,
    ['/api/position/itListFromSearchResume', { condition: { ...found, type: '2' } }],
  ],
}

const besides = /Log|analytics|getUserAdvertisement|\/api\/(resume|hope|chanel|config|category)\//

afterEach(() => jest.restoreAllMocks())

test.each(Object.entries(lists))('%s: these, and no others, are asked for', async (_, [open, ...expected]) => {
  appModel.user = { _id: 'me', phone: '1', setting: { identity: 'jobhunt' } }
  net.cookie = 'session'
  const items = ids.map(id => ({ _id: id, id, to: id, position: id, company: id, positions: [id] }))
  const reply = { items, totalItems: 2, options: { company: {}, user: { reported: {} } } }
  for (const path of [
    'unlike/blackList',
    'inform/list',
    'message/list',
    'mark/companyList',
    'mark/list',
    'delivery/list',
  ])
    server.answer(`/api/${path}`, reply)
  server.answers['/api/hope/list'] = {
    items: [
      { position: '0301', place: ['130001', '', ''], industry: ['01'] },
      { position: '0101', place: ['270008', '', ''], industry: ['02'] },
    ],
  }
  const stations = ['1130201', '1130205'].map(station => ({ line: '11302', station }))
  server.answers['/api/chanel/list'] = { items: [{ line: '11312' }, ...stations] }
  const list = await open()
  const [got, posted] = [jest.spyOn(net, 'get'), jest.spyOn(net, 'post')]
  await list.refresh()
  const asked: (readonly [string, ...unknown[]])[] = [...got.mock.calls, ...posted.mock.calls]
  const conditions = asked
    .filter(([path]) => !besides.test(path))
    .map(([path, query]) => [path, pick(Object(query), ['condition', 'fetchSkip'])])
  expect(conditions).toEqual(expected)
})
