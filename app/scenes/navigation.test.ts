/**
 * Presses that open a screen, with their requests, messages and shared content. Presses that only change something on
 * the server belong in `serverChanges.test.ts`, which also tests cancelling and failures.
 */
import { pick } from 'es-toolkit/object/pick'
import { isEqual } from 'es-toolkit/predicate/isEqual'
import { fromAlbum } from '#/components/ChoosePhoto/fromAlbum'
import { PickerModal } from '#/components/PickerModal/PickerModal'
import { TextSheet } from '#/components/TextSheet/TextSheet'
import { share } from '#/core/actions/share'
import { ActionSheet } from '#/core/feedback/ActionSheet'
import { ToastService } from '#/core/feedback/Toast'
import { router } from '#/core/router/router'
import { nav, net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { sayNo, sayYes } from '#/testing/questions'
import { server } from '#/testing/server'
import { ITCasePersonModel } from './candidate/ITCasePerson/ITCasePersonModel'
import { PersonModel } from './candidate/Person/PersonModel'
import { PersonV2Model } from './candidate/PersonV2/PersonV2Model'
import { EditCompanyBasicInfoModel } from './corp/EditCompanyBasicInfo/EditCompanyBasicInfoModel'
import { EditCompanyV2Model } from './corp/EditCompanyV2/EditCompanyV2Model'
import { MarkedPersonModel } from './corp/MarkedPerson/MarkedPersonModel'
import { PositionListModel } from './corp/PositionList/PositionListModel'
import { ReceiveAttachV2Model } from './corp/ReceiveAttachV2/ReceiveAttachV2Model'
import { attachItem, onlineItem } from './corp/ReceiveAttachV2/received'
import { CompanySummaryModel } from './detail/CompanySummary/CompanySummaryModel'
import { ITPositionModel } from './detail/ITPosition/ITPositionModel'
import { JobSummaryModel } from './detail/JobSummary/JobSummaryModel'
import { AbbreviationModel } from './publish/Abbreviation/AbbreviationModel'
import { CompanyNameModel } from './publish/CompanyName/CompanyNameModel'
import { CreateCompanyModel } from './publish/CreateCompany/CreateCompanyModel'
import { JoinCompanyModel } from './publish/JoinCompany/JoinCompanyModel'
import { JoinCompanyV2Model } from './publish/JoinCompanyV2/JoinCompanyV2Model'
import { PositionDescriptionItemModel } from './publish/PositionDescriptionItem/PositionDescriptionItemModel'
import { ITCaseSearchConditionModel } from './recruit/ITCaseSearchCondition/ITCaseSearchConditionModel'
import { ITCaseSearchPersonListModel } from './recruit/ITCaseSearchPersonList/ITCaseSearchPersonListModel'
import { RecruitModel } from './recruit/Recruit/RecruitModel'
import { RecruitArbeitModel } from './recruit/RecruitArbeit/RecruitArbeitModel'
import { RecruitITCaseModel } from './recruit/RecruitITCase/RecruitITCaseModel'
import { SearchConditionModel } from './recruit/SearchCondition/SearchConditionModel'
import { SearchPersonListModel } from './recruit/SearchPersonList/SearchPersonListModel'
import { CaseCollectModel } from './resource/CaseCollect/CaseCollectModel'
import { ITTalentDetailModel } from './resource/ITTalentDetail/ITTalentDetailModel'
import { TalentsCollectModel } from './resource/TalentsCollect/TalentsCollectModel'

jest.mock('#/components/ChoosePhoto/fromAlbum')
jest.mock('#/core/actions/share')

const row = { id: 'row', user: 'peer', name: '林' }
const card = { name: '佐藤', avatar: 'face', position: '営業' }
const options = {
  user: { peer: { phone: '819012345678', email: 'sato@kivo.example', wechatId: 'sato-wx', card } },
  company: { c: { shortName: 'ホシ', status: '1' } },
}
const job = {
  _id: 'job',
  type: '0',
  name: '客服',
  status: '0',
  boss: 'peer',
  company: 'c',
  positionType: '0101',
  options,
}
const itCase = { ...job, _id: 'case', type: '2' }
const talent = { ...job, _id: 'talent', name: '陳浩', id: 'E-1' }
const viewer = { isMark: false, isFirstChat: true, chatPosition: [], chatItTalents: [], remarkName: '佐' }
const seeker = {
  employee: { _id: 'peer', shortName: '林', avatar: 'face' },
  resume: { experience: [{ company: '远桥', end: '至今', start: '2015-04', position: '0101', skill: [] }] },
  hope: { items: [{ _id: 'wish', position: '0101', place: [], industry: [], skillData: [] }] },
}
const received = {
  _id: 'file',
  postUser: 'peer',
  receiveUser: 'me',
  userId: 'peer',
  attach: [],
  createAt: '',
  user: {},
  snapshot: { shortName: '林', language: {} },
}
const own = { _id: 'own', name: 'ナギリ', createBy: 'me', address: '東京都', certification: ['paper'], status: '1' }
const found = { _id: 'c', name: 'ホシ' } as never

/** Presses a button on a page whose record has loaded. */
const on =
  <Page extends { open?: () => unknown; load?: () => unknown }>(open: () => Page, press: (page: Page) => unknown) =>
  async () => {
    const page = open()
    await (page.load ?? page.open)?.()
    return press(page)
  }
const onJob = (press: (page: JobSummaryModel) => unknown) => on(() => new JobSummaryModel({ positionId: 'job' }), press)
const onCase = (press: (page: ITPositionModel) => unknown, mod?: 'btob') =>
  on(() => new ITPositionModel({ id: 'case', mod }), press)
const onTalent = (press: (page: ITTalentDetailModel) => unknown) =>
  on(() => new ITTalentDetailModel({ id: 'talent' }), press)
const onCompany = (press: (page: CompanySummaryModel) => unknown) =>
  on(() => new CompanySummaryModel({ id: 'c' }), press)
const onBasics = (press: (page: EditCompanyBasicInfoModel) => unknown) =>
  on(() => new EditCompanyBasicInfoModel(), press)
const searching =
  (fields: Partial<SearchConditionModel>, data: Partial<SearchConditionModel['data']> = {}) =>
  () => {
    const page = new SearchConditionModel({ kind: 'employee' })
    Object.assign(page, { data: { ...page.data, ...data } }, fields)
    return page.onSearch()
  }
const marked = (mod: 'mark' | 'interview', kind: 'employee' | 'itcase') => () =>
  new MarkedPersonModel({ title: '', mod }).onPersonPress({ ...row, kind })

const peer = { _id: 'peer', name: '佐藤', remark: '佐', position: '営業', avatar: 'face' }
const session = (topic: object) => {
  const pair = { from: 'me', to: 'peer' }
  return ['POST', '/api/message/add', { data: { ...pair, ...topic }, condition: pair }] as const
}
const newTalk = ['POST', '/api/message/add', { data: { from: 'me', to: 'peer', positions: [] } }] as const
const offer = { boss: 'peer', company: 'c', user: 'me' }
const talkWith = (work: object) => [
  newTalk,
  ['chat', { user: { _id: 'peer', name: '林', avatar: 'face', ...work }, mod: 'recruit', toPage: true }],
]
const present = { position: '营业', company: '远桥' }
const boss = { id: 'peer', name: '佐藤', avatar: 'face', position: '営業' }
const changeOfCompany = (data: object) => ['PUT', '/api/company/update', { id: 'own', data }] as const
const anybody = { kind: 'employee', language: ['0001'], english: '0000', searchContent: '' }

interface Owned {
  condition: { boss?: string; status?: string; invalidTime?: string }
}
/** Counts own open offers, one of which chats about others' offers require; any other condition gets 0. */
const ownOpen = ({ condition: { boss: of, status, invalidTime } }: Owned) =>
  of === 'me' && status === '0' && invalidTime ? 1 : 0
const talk = { bossId: 'me', pageKind: 'employee', allowCommunicateMod: 'false' }

/** Fake opener of a page; records the calls of its methods. */
const taker = (...names: string[]) =>
  Object.fromEntries(names.map(name => [name, (...given: unknown[]) => void told.push([name, ...given])])) as never
let told: unknown[] = []

/** Presses with everything that they open, say and change. */
type Presses = { [what: string]: readonly [press: () => unknown, ...effects: unknown[]] }
const cardModel = { setCompName() {} }
const shieldCompanyModel = { addShiledComp() {} }
const ofRecruiters: Presses = {
  'a seeker in the list for hourly jobs': [
    () => new RecruitArbeitModel().onRowPress(row as never),
    ['corpPersonV2', { id: 'peer', shortName: '林', kind: 'arbeit', selectPosition: '' }],
  ],
  'an engineer in the list': [
    () => new RecruitITCaseModel().onRowPress(row),
    ['itCasePerson', { id: 'peer', shortName: '林' }],
  ],
  'a seeker who was searched for': [
    () => new SearchPersonListModel({ kind: 'arbeit', params: { position: '0101' } }).onRowPress(row as never),
    ['corpPersonV2', { id: 'peer', shortName: '林', kind: 'arbeit', selectPosition: '0101' }],
  ],
  'an engineer who was searched for': [
    () => new ITCaseSearchPersonListModel({ data: {} as never }).onRowPress(row as never),
    ['itCasePerson', { id: 'peer', shortName: '林' }],
  ],
  'a marked seeker': [
    marked('mark', 'employee'),
    ['corpPersonV2', { id: 'peer', shortName: '林', kind: 'employee', allowCommunicateMod: false }],
  ],
  'a seeker who came to an interview': [
    marked('interview', 'employee'),
    ['corpPersonV2', { id: 'peer', shortName: '林', kind: 'employee', allowCommunicateMod: true }],
  ],
  'a marked engineer': [marked('mark', 'itcase'), ['itCasePerson', { id: 'peer', shortName: '林' }]],
  'a resume that is recommended with its file': [
    () => new ReceiveAttachV2Model().onPressResume(attachItem({ ...received, resumeType: '1' } as never)),
    [
      'corpPersonV3',
      {
        id: 'peer',
        shortName: '林',
        isReceiveAttach: true,
        receiveAttach: expect.objectContaining({ _id: 'file', postUser: 'peer' }),
      },
    ],
  ],
  'a resume that was sent in a chat': [
    () => new ReceiveAttachV2Model().onPressResume(attachItem({ ...received, resumeType: '0' } as never)),
    ['corpPersonV2', { id: 'peer', shortName: '林', allowCommunicateMod: true }],
  ],
  'an online resume that is recommended': [
    () => new ReceiveAttachV2Model().onPressResume(onlineItem(received as never)),
    ['corpPersonV3', { id: 'peer', shortName: '林' }],
  ],
  'a marked case': [
    () => new CaseCollectModel().onCasePress({ id: 'case', status: '0' }),
    ['itPosition', { id: 'case', mod: 'btob' }],
  ],
  'a marked case that is closed': [
    () => new CaseCollectModel().onCasePress({ id: 'case', status: '2' }),
    'この案件の状態が公開中ではありません',
  ],
  'a marked partner’s engineer': [
    () => new TalentsCollectModel().onRowPress({ id: 'talent', status: '0' }),
    ['itTalentDetail', { id: 'talent' }],
  ],
  'a marked partner’s engineer who is no longer offered': [
    () => new TalentsCollectModel().onRowPress({ id: 'talent', status: '2' }),
    'この人材の状態が公開中ではありません',
  ],
  'to edit a position': [onJob(page => page.onEditPositionPress()), ['publishDetail', { id: 'job' }]],
  'to edit an hourly job': [
    onJob(page => {
      page.resultData = page.resultData && { ...page.resultData, type: '1' }
      return page.onEditPositionPress()
    }),
    ['publishArbeit', { id: 'job' }],
  ],
  'the partner who offers a case': [
    onCase(page => page.onToJobListPress(), 'btob'),
    ['hisCase', { bossData: expect.objectContaining({ ...boss, company: 'ホシ' }), from: 'itPosition' }],
  ],
  'the partner who offers an engineer': [
    onTalent(page => page.onBossPress()),
    ['hisTalents', { bossInfo: expect.objectContaining({ ...boss, companyName: 'ホシ' }) }],
  ],
  'the mark of a partner’s engineer': [
    onTalent(page => page.onMarkPress()),
    ['POST', '/api/mark/add', { data: { type: 'itEmployee', itTalent: 'talent', ...offer } }],
  ],
  'to talk about a partner’s case': [
    onCase(page => page.onChatPress(), 'btob'),
    session({ positions: ['case'] }),
    [
      'talentChat',
      {
        user: { ...peer, company: 'ホシ' },
        mod: 'itcase',
        toPage: true,
        position: expect.objectContaining({ _id: 'case', bossName: '佐藤' }),
      },
    ],
  ],
  'to talk about a partner’s engineer': [
    onTalent(page => page.onChatPress()),
    session({ itTalents: ['talent'] }),
    [
      'talentChat',
      {
        user: { ...peer, company: 'ホシ' },
        mod: 'itTalent',
        itTalent: expect.objectContaining({ _id: 'talent', bossId: 'peer' }),
      },
    ],
  ],
  'to talk about a partner’s engineer, without a case of their own': [
    onTalent(page => {
      server.answers['/api/position/count'] = 0
      return page.onChatPress()
    }),
    '連絡する前に、IT案件を登録ください',
  ],
  'the list for full-time work, with nothing published': [
    () => {
      jest.spyOn(router, 'currentScene').mockReturnValueOnce('corpRecruit')
      return new RecruitModel({ kind: 'itcase' }).onKindPress('employee')
    },
    ['publishDetail', { mod: 'bemployee' }],
  ],
  'to talk to a seeker': [
    on(
      () => new PersonV2Model({ id: 'peer', kind: 'employee' }),
      page => page.onChatPress(),
    ),
    ...talkWith(present),
  ],
  'to talk to a seeker on the older page': [
    on(
      () => new PersonModel({ id: 'peer', kind: 'employee' }),
      page => page.onChatPress(),
    ),
    ...talkWith(present),
  ],
  'to talk to an engineer': [
    on(
      () => new ITCasePersonModel({ id: 'peer' }),
      page => page.onChatPress(),
    ),
    ...talkWith({}),
  ],
  'somebody else’s position in a company': [
    onCompany(page => page.onDetailPress('job', 'peer')),
    ['jobSummary', { positionId: 'job', mod: 'bemployee', showBtn: false }],
  ],
  'to search for seekers by a keyword': [
    searching({ searchContent: 'C++' }),
    [
      'searchPersonList',
      {
        kind: 'employee',
        params: {
          ...anybody,
          position: '',
          positionName: '',
          experience: ['0000'],
          salary: '0000',
          city: '',
          cityName: '不限',
          searchContent: 'C++',
        },
      },
    ],
  ],
  'to search by conditions': [
    searching(
      {},
      {
        positionKey: '0101',
        city: '130001',
        age: { start: '0002', end: '0004' },
        status: ['0001'],
        sex: 'F',
        salary: '0002',
        experience: '0003',
      },
    ),
    [
      'searchPersonList',
      {
        kind: 'employee',
        params: {
          ...anybody,
          position: '0101',
          positionName: '营业',
          experience: ['0003'],
          salary: '0002',
          city: '130001',
          cityName: '東京都',
          status: ['0001'],
          ageFrom: 20,
          ageTo: 40,
          sex: 'F',
        },
      },
    ],
  ],
  'to search by the conditions of an own position': [
    searching({
      kind: 'position',
      position: {
        positionType: '0101',
        experience: '0003',
        salary: { from: 20, to: 30 },
        city: '130001',
        language: { japanese: '0003', english: '' },
      } as SearchConditionModel['position'],
    }),
    [
      'searchPersonList',
      {
        kind: 'employee',
        params: {
          ...anybody,
          position: '0101',
          positionName: '营业',
          language: ['0003'],
          experience: ['0003'],
          customSalary: { salaryFrom: 20, salaryTo: 30 },
          city: '130001',
          cityName: '東京都',
        },
      },
    ],
  ],
  'to search for engineers by age': [
    () => {
      const page = new ITCaseSearchConditionModel({})
      Object.assign(page, { age: { start: '0002', end: '0004' }, sex: 'F', devExperience: '3' })
      return page.onSearch()
    },
    [
      'itCaseSearchPersonList',
      {
        mod: undefined,
        data: {
          ageStart: '20',
          ageEnd: '40',
          sex: 'F',
          experience: ['3'],
          workProject: [],
          language: [],
          searchContent: '',
        },
      },
    ],
  ],
  'to share a partner’s engineer': [onTalent(page => page.onSharePress()), 'itTalent.html/talent'],
  'to share a seeker': [
    on(
      () => new PersonV2Model({ id: 'peer' }),
      page => page.onSharePress(),
    ),
    'person.html/peer',
  ],
  'to share an engineer': [
    on(
      () => new ITCasePersonModel({ id: 'peer' }),
      page => page.onSharePress(),
    ),
    'itPerson.html/peer',
  ],
  'to talk once more about a partner’s engineer': [
    onTalent(async page => {
      await page.onChatPress()
      told = []
      return page.onChatPress()
    }),
    ['talentChat', { user: { ...peer, company: 'ホシ' }, mod: 'itTalent' }],
  ],
  'an own position': [
    () => new PositionListModel({}).onTojobSummaryPress('job'),
    ['jobSummary', { positionId: 'job', mod: 'bemployee' }],
  ],
  'an own case': [
    () => new PositionListModel({}).onToCaseDetailPress('case'),
    ['itPosition', { id: 'case', mod: 'recruit' }],
  ],
  'the search in the list of hourly workers': [
    () => new RecruitModel({ kind: 'arbeit' }).onSearchPress(),
    ['searchCondition', { kind: 'arbeit' }],
  ],
  'to save a short name': [
    () => {
      const page = new AbbreviationModel({
        companyModel: { ...(taker('setShortName') as { setShortName: () => void }), suggestName: 'ナギ' },
      })
      page.onChangeText('ナギリ')
      return page.onSavePress()
    },
    ['setShortName', 'ナギリ'],
  ],
  'to save the description of the company': [
    () => {
      const page = new PositionDescriptionItemModel({ mod: 'company', fromModel: taker('onTextChange') })
      page.onChangeText('開発')
      return page.onSavePress()
    },
    ['onTextChange', 'description', '開発'],
  ],
  'a company for the business card': [
    () => new CompanyNameModel({ cardModel }).onToJoinCompanyPress(found),
    ['joinCompany', { data: found, cardModel }],
  ],
  'to join a company': [
    () => new JoinCompanyModel({ data: found, cardModel: taker('setCompName') }).onJoinCompanyPress(),
    ['setCompName', 'c', 'ホシ'],
  ],
  'to join a company from the newer card': [
    () => new JoinCompanyV2Model({ data: found, cardModel: taker('setCompName') }).onPressConfirmJoinButton(),
    ['setCompName', 'c', 'ホシ'],
  ],
  'to create a company': [
    () => {
      const page = new CreateCompanyModel({ cardModel: taker('setCompName') })
      Object.assign(page, { logo: 'logo', name: 'ナギリ', shortName: 'ナギ', industryKey: '15', sizeValue: '0001' })
      page.certification.set(['paper'])
      return page.onNextPress()
    },
    [
      'POST',
      '/api/company/add',
      {
        data: {
          logo: 'logo',
          name: 'ナギリ',
          shortName: 'ナギ',
          industry: '15',
          size: '0001',
          certification: ['paper'],
          status: '0',
        },
      },
    ],
    ['setCompName', 'new', 'ナギリ'],
  ],
  'the size of the own company': [onBasics(page => page.onSizePress()), changeOfCompany({ size: '0003' })],
  'the logo of the own company, without choosing one': [onBasics(page => page.onLogoPress())],
  'the address of the own company, which a colleague has changed': [
    on(
      () => new EditCompanyV2Model(),
      page => {
        server.answers['/api/company/get'] = { ...own, address: '大阪府' }
        return page.onPressShowEditModal('address')
      },
    ),
    changeOfCompany({ address: '大阪府!' }),
  ],
}
const ofSeekers: Presses = {
  'a recruiter, for all their positions': [
    onJob(page => page.onToJobListPress()),
    ['jobList', { bossData: { ...boss, company: 'ホシ', companyStatus: '1' } }],
  ],
  'the company of a position': [onJob(page => page.onToCompanyPress()), ['companySummary', { id: 'c' }]],
  'to talk about a position': [
    onJob(page => page.onChatPress()),
    session({ positions: ['job'] }),
    [
      'chat',
      {
        user: { ...peer, company: '' },
        mod: 'jobhunt',
        toPage: true,
        position: expect.objectContaining({ _id: 'job', bossId: 'peer' }),
      },
    ],
  ],
  'to talk about a case': [
    onCase(page => page.onChatPress()),
    session({ positions: ['case'] }),
    [
      'chat',
      {
        user: { ...peer, company: 'ホシ' },
        mod: 'itcase',
        toPage: true,
        position: expect.objectContaining({ _id: 'case', bossName: '佐藤' }),
      },
    ],
  ],
  'to report a position': [
    onJob(page => page.onIllegalPress()),
    ['PUT', '/api/inform/add', { data: { type: 'position', position: 'job', content: '0000', ...offer } }],
    '報告成功',
  ],
  'to report a company': [
    onCompany(page => page.onIllegalPress()),
    ['PUT', '/api/inform/add', { data: { type: 'company', company: 'c', content: '0000', user: 'me' } }],
    '報告成功',
  ],
  'the mark of a company': [
    onCompany(page => page.onMarkPress()),
    ['POST', '/api/mark/add', { data: { type: 'company', company: 'c', user: 'me' } }],
  ],
  'to share a position': [onJob(page => page.onSharePress()), 'position.html/job'],
  'a company in order to block it': [
    () => new CompanyNameModel({ shieldCompanyModel }).onToJoinCompanyPress(found),
    ['joinCompany', { data: found, shieldCompanyModel }],
  ],
  'to create a company in order to block it': [() => new CompanyNameModel({ shieldCompanyModel }).onCreatePress()],
  'to block a company': [
    () => new JoinCompanyModel({ data: found, shieldCompanyModel: taker('addShiledComp') }).onJoinCompanyPress(),
    ['addShiledComp', 'c'],
  ],
}
const presses = { ...ofRecruiters, ...ofSeekers }
/** Presses that ask first: cancelling does nothing. */
const asking = [
  'the list for full-time work, with nothing published',
  'to join a company',
  'to join a company from the newer card',
  'to create a company',
  'to block a company',
]

const effectsOf = async (press: () => unknown, identity: 'recruit' | 'jobhunt', says: 'yes' | 'no') => {
  net.cookie = 'light.sid=1'
  appModel.user = {
    _id: 'me',
    name: '林悦',
    phone: '1',
    isHopeComplete: true,
    isItHistoryComplete: true,
    setting: { identity },
    card: { company: 'own', name: '林悦' },
  }
  server.answers = {
    '/api/category/list': { items: [], totalItems: 0 },
    '/api/position/detail': { data: job, type: 0, ...viewer },
    '/api/itPosition/detail': { data: itCase, ...viewer },
    '/api/itTalent/detail': { data: talent, ...viewer },
    '/api/user/detail': seeker,
    '/api/position/count': ownOpen,
    '/api/itTalent/count': ownOpen,
    '/api/position/get': ({ condition }: Owned) => (condition.boss === 'me' ? {} : { _id: 'theirs' }),
    '/api/position/isCanTalk': (asked: typeof talk) => ({
      result: isEqual(pick(asked, ['bossId', 'pageKind', 'allowCommunicateMod']), talk),
    }),
    '/api/position/openCount': { canChat: true },
    '/api/userAccessLog/getChatNum': { count: 3, message: '' },
    '/api/userAccessLog/getSearchNum': { count: 3, message: '' },
    '/api/company/getCompanyWithPosition': { company: { _id: 'c', isMark: false } },
    '/api/company/get': own,
    '/api/company/add': { _id: 'new' },
    '/api/company/update': own,
  }
  const tell = async (...effect: unknown[]) => void told.push(effect)
  jest.spyOn(nav, 'go').mockImplementation(tell as never)
  jest.spyOn(nav, 'goLoosely').mockImplementation(tell as never)
  jest.spyOn(router, 'isOnStack').mockReturnValue(false)
  jest.spyOn(router, 'backTo').mockReturnValue()
  jest.spyOn(ToastService, 'show').mockImplementation(text => void told.push(text))
  if (says === 'yes') sayYes()
  else sayNo()
  jest.spyOn(ActionSheet, 'ask').mockResolvedValue(0)
  jest.spyOn(PickerModal, 'ask').mockResolvedValue({ chosen: '0003' })
  jest.spyOn(TextSheet, 'ask').mockImplementation(async ({ text = '', save }) => void (await save(`${text}!`, text)))
  jest.mocked(fromAlbum).mockResolvedValue(undefined)
  jest.mocked(share).mockImplementation(async ({ link }) => void told.push(link.page))
  const { dopost } = net
  told = []
  jest.spyOn(net, 'dopost').mockImplementation(((...call: Parameters<typeof dopost>) => {
    const [path, sent, method] = call
    if (/\/(add|update|remove)$/.test(path) && !path.includes('Log')) told.push([method, path, sent])
    return dopost.apply(net, call)
  }) as typeof dopost)
  await press()
  return told
}
afterEach(() => jest.restoreAllMocks())

const identityOf = (what: string) => (what in ofSeekers ? 'jobhunt' : 'recruit')

test.each(Object.entries(presses))(
  'a press (%s) leads only to the right screen, request or message',
  async (what, [press, ...effects]) => {
    expect(await effectsOf(press, identityOf(what), 'yes')).toEqual(effects)
  },
)

test.each(asking)('a press (%s) asks first, and "no" cancels it', async what => {
  expect(await effectsOf(presses[what]?.[0] as () => unknown, identityOf(what), 'no')).toEqual([])
})

test('the card of an engineer in a chat contains no contact data of the partner', async () => {
  const effects = await effectsOf(
    ofRecruiters['to talk about a partner’s engineer']?.[0] as () => unknown,
    'recruit',
    'yes',
  )
  expect(JSON.stringify(effects)).not.toMatch(/12345678|sato/)
})
