import type * as Categories from '#/core/actions/RecordCategories'
import type { Params, SceneKey } from '#/core/router/scenes'
import type * as ItCase from '#/scenes/publish/PublishITCase/draft'
import type * as Position from '#/scenes/publish/PublishPosition/draft'

/** Required fields of a record. */
type Sparse<Given> = Given extends (...heard: never[]) => unknown
  ? Given
  : { [Part in keyof Given]?: Sparse<Given[Part]> }
type Needy = { [Key in SceneKey as Record<never, never> extends Params<Key> ? never : Key]: Sparse<Params<Key>> }

const recruiter = '4e0000000000000000000001'
const seeker = '5e0000000000000000000001'
const engineer = '5e0000000000000000000002'
const position = 'a00000000000000000000001'
const name = '林悦'
const person = { _id: seeker, name }
const nothing = () => {}
const save = async () => {}
const cardModel = { companyId: '', companyName: '', setCompName: nothing, setCompNameV2: nothing }
const company = { _id: '', name: '', shortName: '', industry: '', size: '', logo: '' }

/** Params for scenes that cannot be opened without any. */
export const given = (): Needy => {
  const { blank: draft } = jest.requireActual<typeof Position>('#/scenes/publish/PublishPosition/draft')
  const { blank: itCase } = jest.requireActual<typeof ItCase>('#/scenes/publish/PublishITCase/draft')
  const { RecordCategories } = jest.requireActual<typeof Categories>('#/core/actions/RecordCategories')
  return {
    abbreviation: { companyModel: { setShortName: nothing } },
    addFriend: { data: { friendId: seeker, name } },
    addGreet: { greetData: [], mod: 'jobhunt' },
    areaAndTram: { data: { title: '', mod: 'cemployee', line: [], station: [] } },
    caseCardList: { user: person, title: '', positionType: '0' },
    chat: { user: person },
    chatSetting: { bossName: name, message: { to: seeker } },
    commentDetail: { id: seeker },
    companyList: { positionType: '0' },
    companyName: { cardModel },
    companyNameV2: { cardModel },
    companySummary: { id: 'c00000000000000000000001' },
    corpPerson: { id: seeker },
    corpPersonV2: { id: seeker },
    corpPersonV3: { id: seeker },
    createCompany: { cardModel },
    createCompanyDown: {
      company: { name: '', shortName: '', industry: '', size: '', logo: '' },
      cardModel,
    },
    employeeFilterV2: { condition: {}, position: '', searchType: 'employee' },
    filter: { fromModel: { condition: {}, updateCondition: nothing } },
    friendChat: { user: person },
    friendDetail: { id: seeker },
    hisCase: { bossData: { id: recruiter, name } },
    hisTalents: { bossInfo: { id: recruiter, name } },
    hope: { title: '' },
    industry: { fromModel: { setIndustry: nothing } },
    industryV2: { fromModel: {}, companyName: '', cardModel },
    industryV3: { fromModel: { setIndustry: nothing } },
    informationDetail: { id: seeker },
    itCaseFilter: { mod: 'jobhunt', condition: {} },
    itCaseFilterCondition: { mod: 'english', title: '' },
    itCaseFilterV2: { mod: 'recruit' },
    itCaseItem: { title: '案件詳細' },
    itCaseOthers: { data: itCase, model: new RecordCategories() },
    itCasePerson: { id: engineer },
    itCasePrice: { price: { minPrice: '', maxPrice: '', checkedPrice: false } },
    itCaseSearchPersonList: { data: {} },
    itPosition: { id: position },
    itTalentDetail: { id: seeker },
    jobList: { bossData: { id: recruiter } },
    jobSummary: { positionId: position },
    joinCompany: { cardModel, data: company },
    joinCompanyV2: { cardModel, data: company },
    mainPositionList: { mod: 'employee', categoryName: '', positions: [] },
    markedAndFans: { care: 0, fans: 0 },
    markedCompany: { title: '', mod: 'mark' },
    markedPerson: { title: '', mod: 'mark' },
    modifyNum: { phoneNumber: '9000000001' },
    modifyWechat: { accountBindModel: { setNickname: nothing } },
    position: { fromModel: { setPosition: nothing } },
    positionDescription: { description: draft, publishType: 'employee' },
    positionDescriptionHireType: { publishType: 'employee', chosen: [] },
    positionDescriptionItem: { mod: 'wechat', fromModel: { sendWechat: nothing } },
    positionName: { positionName: '' },
    projectExperience: { mod: 'itResume', itExperience: [], index: 0, subIndex: 0 },
    remark: { remark: '', id: seeker, remarkField: 'userRemark' },
    remarkSetting: { remark: '', save },
    rename: { attachName: '', save },
    searchCondition: { kind: 'employee' },
    searchFilter: { condition: {}, kind: 'employee' },
    searchPersonList: { params: {}, kind: 'employee' },
    serviceChat: { customerService: [{ id: recruiter, avatar: '' }] },
    settingGreet: { mod: 'jobhunt' },
    shareImage: { image: '' },
    sms: { phone: '819000000001', mod: 'signin' },
    station: { line: '11302', initData: {} },
    talentCardList: { user: person, title: '' },
    talentChat: { user: { _id: recruiter } },
    talentsState: { id: seeker },
    uploadGuide: { kind: 'phone' },
    webview: { url: '' },
  }
}
