/**
 * Requests of each list: a new list needs a row in `listsOfRecruiters` or `listsOfSeekers`. Conditions are written as
 * they are sent: in a GET, numbers and booleans are texts, and empty arrays are left out.
 */
import { omit } from 'es-toolkit/object/omit'
import { pick } from 'es-toolkit/object/pick'
import { net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { flushPromises } from '#/testing/flushPromises'
import { server } from '#/testing/server'
import { MarkedPersonModel } from './corp/MarkedPerson/MarkedPersonModel'
import { MemberListModel } from './corp/MemberList/MemberListModel'
import { PositionListModel } from './corp/PositionList/PositionListModel'
import { ReceiveAttachModel } from './corp/ReceiveAttach/ReceiveAttachModel'
import { ReceiveAttachV2Model } from './corp/ReceiveAttachV2/ReceiveAttachV2Model'
import { CompanySummaryModel } from './detail/CompanySummary/CompanySummaryModel'
import { JobListModel } from './detail/JobList/JobListModel'
import { JobHuntModel } from './jobhunt/JobHunt/JobHuntModel'
import { JobHuntArbeitModel } from './jobhunt/JobHuntArbeit/JobHuntArbeitModel'
import { JobHuntEmployeeModel } from './jobhunt/JobHuntEmployee/JobHuntEmployeeModel'
import { JobHuntITCaseModel } from './jobhunt/JobHuntITCase/JobHuntITCaseModel'
import { SearchResumeModel } from './jobhunt/SearchResume/SearchResumeModel'
import { BlackListModel } from './person/BlackList/BlackListModel'
import { MarkedCompanyModel, type MarkedParams } from './person/MarkedCompany/MarkedCompanyModel'
import { MarkListModel } from './person/MarkList/MarkListModel'
import { SettingGreetModel } from './person/SettingGreet/SettingGreetModel'
import {
  ITCaseSearchConditionModel,
  type ItSearchData,
} from './recruit/ITCaseSearchCondition/ITCaseSearchConditionModel'
import { ITCaseSearchPersonListModel } from './recruit/ITCaseSearchPersonList/ITCaseSearchPersonListModel'
import { RecruitArbeitModel } from './recruit/RecruitArbeit/RecruitArbeitModel'
import { RecruitEmployeeModel } from './recruit/RecruitEmployee/RecruitEmployeeModel'
import { RecruitITCaseModel } from './recruit/RecruitITCase/RecruitITCaseModel'
import { SearchConditionModel } from './recruit/SearchCondition/SearchConditionModel'
import { SearchPersonListModel } from './recruit/SearchPersonList/SearchPersonListModel'
import { CaseBrowseModel } from './resource/CaseBrowse/CaseBrowseModel'
import { CaseCollectModel } from './resource/CaseCollect/CaseCollectModel'
import { CaseSearchModel } from './resource/CaseSearch/CaseSearchModel'
import { HisCaseModel } from './resource/HisCase/HisCase'
import { HisTalentsModel } from './resource/HisTalents/HisTalents'
import { ITTalentModel } from './resource/ITTalent/ITTalent'
import type { TalentOwner } from './resource/shared/ShownTalent'
import { TalentsCollectModel } from './resource/TalentsCollect/TalentsCollectModel'
import { TalentsManageModel } from './resource/TalentsManage/TalentsManageModel'

const set = <Model extends object>(model: Model, fields: Partial<Model>) => Object.assign(model, fields)
const bossData = { id: 'boss' }
const active = { status: '0', type: '2' }
const found = { items: [{ user: 'a', employee: 'a', createBy: 'a', position: 'p1', itTalent: 't1' }], totalItems: 1 }
const talks = [
  { from: 'me', to: 'a' },
  { from: 'b', to: 'me' },
]
const own = { _id: 'case', type: '2', name: 'EC', positionType: '0101', projectSpace: { lang: ['java'] } }
const unlimited = { language: [], experience: [], salary: '', keyword: [], sex: '', degree: [], visaType: '' }
const anyEngineer = { experience: [], language: [], workLanguage: [], workProject: [], role: [], qualify: [] }
const anySkill = { startTime: '100', experience: ['100'], language: ['100'] }
const answersToRecruiters: { [path: string]: unknown } = {
  '/api/mark/list': found,
  '/api/delivery/list': found,
  '/api/message/userList': { items: talks },
  '/api/position/list': { items: [own], totalItems: 1 },
}

const ids = ['one', 'other']
const marks = {
  items: ids.map(id => ({ _id: id, id, to: id, position: id, company: id, positions: [id] })),
  totalItems: 2,
  options: { company: {}, user: { reported: {} } },
}
const stations = ['1130201', '1130205'].map(station => ({ line: '11302', station }))
const answersToSeekers: typeof answersToRecruiters = {
  '/api/unlike/blackList': marks,
  '/api/inform/list': marks,
  '/api/message/list': marks,
  '/api/mark/companyList': marks,
  '/api/mark/list': marks,
  '/api/delivery/list': marks,
  '/api/chanel/list': { items: [{ line: '11312' }, ...stations] },
  '/api/hope/list': {
    items: [
      { position: '0301', place: ['130001', '', ''], industry: ['01'] },
      { position: '0101', place: ['270008', '', ''], industry: ['02'] },
    ],
  },
}

interface List {
  refresh: () => unknown
}
type Asked = readonly [path: string, condition: object]
interface Lists {
  [what: string]: [open: () => List | Promise<List>, ...asked: Asked[]]
}
let asked: Asked[] = []
/** Reopens a tab's list whose second wish or line was selected last time. */
const reopened = async <Tab extends { list: List }>(open: () => Tab, choose: (tab: Tab) => unknown) => {
  const before = open()
  await before.list.refresh()
  choose(before)
  await flushPromises()
  asked = []
  return open().list
}
const search = (kind?: 'arbeit' | 'itcase') => new SearchResumeModel({ kind })
const searched = { searchName: '', city: '130001', toPersonal: true }
const marked = (mod: MarkedParams['mod']) => new MarkedCompanyModel({ title: '', mod })

const listsOfRecruiters: Lists = {
  'own greetings': [
    () => new SettingGreetModel({ mod: 'recruit' }).list,
    ['/api/greet/list', { type: 'recruit', createBy: 'me', visible: 'true' }],
  ],
  'own positions': [() => new PositionListModel({}).list, ['/api/position/listByProfile', { bossId: 'me', type: '0' }]],
  'own cases for partners': [
    () => set(new PositionListModel({ mod: 'btob' }), { toType: 'legal' }).list,
    ['/api/position/listByProfile', { bossId: 'me', type: '2', toBusiness: 'true' }],
  ],
  'own cases for engineers': [
    () => set(new PositionListModel({ mod: 'btob' }), { toType: 'person' }).list,
    ['/api/position/listByProfile', { bossId: 'me', type: '2', toPersonal: 'true' }],
  ],
  colleagues: [() => new MemberListModel().list, ['/api/user/memberList', { company: 'own', id: 'me', status: '2' }]],
  'resumes from chats': [() => new ReceiveAttachModel().list, ['/api/receiveAttach/list', { receiveUser: 'me' }]],
  'resumes with a file': [
    () => new ReceiveAttachV2Model().list,
    ['/api/user/getReceiveAttach', { receiveUserId: 'me' }],
  ],
  'resumes that are recommended': [
    () => set(new ReceiveAttachV2Model(), { activeKey: '2' }).list,
    ['/api/user/getReceivePlatformResume', { receiveUserId: 'me' }],
  ],
  'marked engineers': [
    () => new MarkedPersonModel({ title: '', mod: 'mark', kind: 'itcase' }).list,
    ['/api/mark/list', { user: 'me', type: 'employee' }],
    ['/api/user/itRecommend', { user: ['a'], type: 'itcase' }],
  ],
  'those who marked a position': [
    () => new MarkedPersonModel({ title: '', mod: 'mark', positionId: 'p' }).list,
    ['/api/mark/list', { position: 'p' }],
    ['/api/user/recommend', { user: ['a'], type: 'employee', notFilterAge: true }],
  ],
  'those who talked about a position': [
    () => new MarkedPersonModel({ title: '', mod: 'communication', positionId: 'p', kind: 'arbeit' }).list,
    ['/api/message/userList', { positionId: 'p', type: '1' }],
    ['/api/user/recommend', { user: ['a', 'b'], type: 'arbeit', notFilterAge: true }],
  ],
  'those interviewed for a position': [
    () => new MarkedPersonModel({ title: '', mod: 'interview', positionId: 'p' }).list,
    ['/api/delivery/list', { recruiter: 'me', type: 'interview', positions: ['p'] }],
    ['/api/user/recommend', { user: ['a'], type: 'employee', notFilterAge: true }],
  ],
  'seekers for published positions': [
    () => new RecruitEmployeeModel().list,
    ['/api/position/list', { bossId: 'me', type: '0', positionStatus: ['0'] }],
    ['/api/user/recommend', { type: 'employee', position: '0101', isNotFilterPerson: true, ...unlimited }],
  ],
  'seekers for published hourly jobs': [
    () => new RecruitArbeitModel().list,
    ['/api/position/list', { bossId: 'me', type: '1', positionStatus: ['0'] }],
    [
      '/api/user/arbeitRecommend',
      { type: 'arbeit', position: '0101', isNotFilterPerson: true, ...unlimited, fetchSkip: { stationSkip: 0 } },
    ],
  ],
  'engineers for published cases': [
    () => new RecruitITCaseModel().list,
    ['/api/position/list', { bossId: 'me', type: '2', positionStatus: ['0'] }],
    [
      '/api/user/itRecommend',
      { ...anyEngineer, sort: 'time', itcase: 'case', sortProjectLang: ['java'], sortWorkProject: [], visaType: '' },
    ],
  ],
  'own positions to search by': [
    () => new SearchConditionModel({ kind: 'employee' }).positions,
    ['/api/position/list', { bossId: 'me', type: '0' }],
  ],
  'own hourly jobs to search by': [
    () => new SearchConditionModel({ kind: 'arbeit' }).positions,
    ['/api/position/list', { bossId: 'me', type: '1' }],
  ],
  'own cases to search by': [
    () => new ITCaseSearchConditionModel({}).positions,
    ['/api/position/list', { bossId: 'me', ...active }],
  ],
  'own cases to search partners by': [
    () => new ITCaseSearchConditionModel({ mod: 'talent' }).positions,
    ['/api/position/list', { bossId: 'me', ...active, toBusiness: 'true' }],
  ],
  'seekers that were searched for': [
    () => new SearchPersonListModel({ kind: 'arbeit', params: { position: '0101', searchContent: ' C++ ' } }).list,
    ['/api/user/recommend', { position: '0101', type: 'arbeit', searchContent: 'C\\+\\+' }],
  ],
  'engineers that were searched for': [
    () => new ITCaseSearchPersonListModel({ data: { sex: 'F' } as ItSearchData }).persons,
    [
      '/api/user/itRecommend',
      { sex: 'F', sort: 'time', ...anySkill, workLanguage: ['100'], workProject: ['100'], searchContent: '' },
    ],
  ],
  'partners’ engineers that were searched for': [
    () => new ITCaseSearchPersonListModel({ mod: 'talent', data: { sex: 'F' } as ItSearchData }).talents,
    [
      '/api/itTalent/recommend',
      { sex: 'F', sort: 'time', ...anySkill, workLanguage: [], workProject: [], searchContent: '', boss: 'me' },
    ],
  ],
  'partners’ engineers': [
    () => new ITTalentModel().list,
    ['/api/itTalent/recommend', { ...anySkill, workLanguage: [], workProject: [], salary: '0000' }],
  ],
  'partners’ cases': [
    () => new CaseBrowseModel().list,
    ['/api/position/itCaseList', { city: '', startTime: '', business: 'true' }],
  ],
  'partners’ cases by a word': [
    () => new CaseSearchModel().list,
    ['/api/position/itCaseListFromSearchResume', { city: '', startTime: '', searchName: '', business: 'true' }],
  ],
  'marked cases': [
    () => new CaseCollectModel().list,
    ['/api/mark/list', { user: 'me', type: 'position' }],
    ['/api/position/markedPositions', { ids: ['p1'], type: '2', toBusiness: true }],
  ],
  'marked partners’ engineers': [
    () => new TalentsCollectModel().list,
    ['/api/mark/list', { user: 'me', type: 'itEmployee' }],
    ['/api/itTalent/markedItTalents', { ids: ['t1'] }],
  ],
  'own engineers': [() => new TalentsManageModel().list, ['/api/itTalent/list', { boss: 'me' }]],
  'own engineers by a word': [
    () => set(new TalentsManageModel(), { name: '陳' }).list,
    ['/api/itTalent/list', { boss: 'me', keyword: '陳' }],
  ],
  'partners’ cases by the word that was typed': [
    () => set(new CaseSearchModel(), { searchName: 'C++' }).list,
    ['/api/position/itCaseListFromSearchResume', { city: '', startTime: '', searchName: 'C\\+\\+', business: 'true' }],
  ],
  'one partner’s cases': [
    () => new HisCaseModel({ bossData }).list,
    ['/api/position/itCaseCardList', { boss: 'boss', ...active, bussiness: 'true' }],
  ],
  'one partner’s engineers': [
    () => new HisTalentsModel({ bossInfo: bossData as TalentOwner }).list,
    ['/api/itTalent/list', { boss: 'boss', status: '0', nowTime: 'now' }],
  ],
  'own positions in a company': [
    () => new CompanySummaryModel({ id: 'c' }).openings.list,
    [
      '/api/position/recommend',
      { company: 'c', boss: 'me', city: '', type: '0', position: '', salary: '0000', experience: ['0000'] },
    ],
  ],
  'one recruiter’s cases': [
    () => set(new JobListModel({ bossData }), { positonType: '2' }).list,
    ['/api/position/list', { bossId: 'boss', ...active, toBusiness: 'true' }],
  ],
}
const listsOfSeekers: Lists = {
  'positions in a company': [
    () => new CompanySummaryModel({ id: 'c' }).openings.list,
    [
      '/api/position/recommend',
      { company: 'c', boss: '', city: '', type: '0', position: '', salary: '0000', experience: ['0000'] },
    ],
  ],
  'cases in a company': [
    () => set(new CompanySummaryModel({ id: 'c' }), { selectPositionType: '2' }).openings.list,
    [
      '/api/position/itCaseList',
      { company: 'c', boss: '', city: '', type: '2', workLanguage: ['100'], toPersonal: 'true' },
    ],
  ],
  'one recruiter’s positions': [
    () => new JobListModel({ bossData }).list,
    ['/api/position/list', { bossId: 'boss', status: '0', type: '0' }],
  ],
  'one recruiter’s cases for engineers': [
    () => set(new JobListModel({ bossData }), { positonType: '2' }).list,
    ['/api/position/list', { bossId: 'boss', ...active, toPersonal: 'true' }],
  ],
  'people who were blocked': [
    () => new BlackListModel().list,
    ['/api/unlike/blackList', { types: ['person', 'blacklist'], user: 'me' }],
    ['/api/inform/list', { contents: ['0010', '0009'], user: 'me' }],
    ['/api/user/list', { keys: [...ids, 'reported'] }],
  ],
  'people who are followed': [
    () => new MarkListModel().list,
    ['/api/message/list', { contact: 'true', from: 'me', userLogout: 'true' }],
    ['/api/user/list', { keys: ids }],
  ],
  'companies that are followed': [
    () => marked('markedCompany').companies,
    ['/api/mark/companyList', { user: 'me', type: 'company' }],
    ['/api/position/list', { companys: ids, status: '0' }],
  ],
  'positions that are marked': [
    () => marked('mark').positions,
    ['/api/mark/list', { user: 'me', type: 'position' }],
    ['/api/position/markedPositions', { ids, type: '0' }],
  ],
  'positions that were talked about': [
    () => marked('communication').positions,
    ['/api/message/list', { from: 'me' }],
    ['/api/position/markedPositions', { ids, type: '0' }],
  ],
  'positions with an interview': [
    () => marked('interview').positions,
    ['/api/delivery/list', { createBy: 'me', type: 'interview' }],
    ['/api/position/markedPositions', { ids, type: '0' }],
  ],
  'full-time work for a wish': [
    () =>
      reopened(
        () => new JobHuntEmployeeModel({ model: new JobHuntModel({}) }),
        tab => {
          const [, wish] = tab.position
          if (wish) tab.onPositionPress(wish)
        },
      ),
    [
      '/api/position/recommend',
      {
        type: '0',
        position: '0101',
        places: ['270008'],
        industry: ['02'],
        isNotFilterPosition: true,
        city: '',
        line: [],
        station: [],
      },
    ],
  ],
  'hourly work along a line': [
    () =>
      reopened(
        () => new JobHuntArbeitModel({ model: new JobHuntModel({}) }),
        tab => {
          const [, line] = tab.chanelItems
          if (line) tab.onStationPress(line)
        },
      ),
    [
      '/api/position/arbeitRecommend',
      {
        line: '11302',
        station: ['1130201', '1130205'],
        type: '1',
        isNotFilterAddr: true,
        sort: 'time',
        language: ['0001'],
        workSystem: ['0000'],
        salary: '0000',
        arbeitZero: false,
        fetchSkip: { stationSkip: 0 },
      },
    ],
  ],
  'IT cases': [
    () => new JobHuntITCaseModel({ model: new JobHuntModel({}) }).list,
    [
      '/api/position/itCaseList',
      {
        city: '',
        workLanguage: ['100'],
        experience: ['100'],
        startTime: '100',
        language: ['100'],
        workProject: ['100'],
        toPersonal: 'true',
        customSalary: { salaryValue: ['0', '100'], show: 'true' },
      },
    ],
  ],
  'full-time work that was searched for': [
    () => search().jobs,
    ['/api/position/listFromSearchResume', { ...searched, type: '0' }],
  ],
  'hourly work that was searched for': [
    () => search('arbeit').jobs,
    ['/api/position/listFromSearchResume', { ...searched, type: '1' }],
  ],
  'IT cases that were searched for': [
    () => search('itcase').cases,
    ['/api/position/itListFromSearchResume', { ...searched, type: '2' }],
  ],
}

/** Further requests of these lists, for names and the user's wishes. */
const besides = /Log|analytics|getUserAdvertisement|getActiveTime|\/api\/(resume|hope|chanel|config|category|tag)\//

const rows = [
  ...Object.entries(listsOfRecruiters).map(([what, row]) => [what, 'recruit', answersToRecruiters, row] as const),
  ...Object.entries(listsOfSeekers).map(([what, row]) => [what, 'jobhunt', answersToSeekers, row] as const),
]
test.each(rows)('list of %s (%s): requests only the right records', async (_, identity, answers, row) => {
  const [open, ...expected] = row
  const card = { company: 'own' } as never
  appModel.user = { _id: 'me', phone: '1', setting: { identity }, card }
  net.cookie = 'session'
  asked = []
  server.answers = new Proxy(answers, {
    get:
      (known, path: string) =>
      ({ condition, ...query }: { [name: string]: object }) => {
        const which = condition ? { ...condition, ...pick(query, ['fetchSkip']) } : omit(query, ['skip', 'limit'])
        if (!besides.test(path)) asked.push([path, which])
        return known[path] ?? { items: [], totalItems: 0, options: {} }
      },
  })
  await (await open()).refresh()
  expect(asked).toEqual(expected)
})
