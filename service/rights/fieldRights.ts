import { mapValues } from 'es-toolkit/object/mapValues'
import type { RecordMeta } from '../../contract/index.ts'
import type { Kinds, Resource } from '../records/kinds.ts'

/** Who reads a field beside its owner; each reads what the ones before read, too. */
const readers = [
  /** Guests, too. */
  'everybody',
  /** Whoever has signed in, also where the record itself is hidden from them: their chat still says who it was. */
  'strangers',
  /** Whoever has signed in and sees the record. */
  'others',
  /** Recruiters to whom a seeker shows the resume. */
  'recruiters',
  /** Nobody. */
  'owner',
] as const
export type Reader = (typeof readers)[number]

/** What a field looks like that people write: an example of a text or number, a list of one entry, or a record. */
type Form<T> = [Extract<T, number>] extends [never]
  ? T extends readonly (infer Entry)[]
    ? readonly [Form<Entry>]
    : T extends object
      ? { readonly [F in keyof T]-?: Form<NonNullable<T[F]>> | typeof closed }
      : T
  : number
/** A part of a record that only the service writes. */
const closed = null

/** Who reads a field; and in which form its owner writes it. Without a form, only the service does. */
type Right<T> = Reader | readonly [reader: Reader, form: Form<NonNullable<T>>]
type Dates = Exclude<keyof RecordMeta, '_id'>
type Rights<R> = { readonly [F in Exclude<keyof R, keyof RecordMeta>]-?: Right<R[F]> } & {
  /** When a record was made and last changed reads whoever reads any of it, unless it says otherwise here. */
  readonly [F in Dates]?: Reader
}

/** What has several lines, such as the description of a job; any other text has one. */
const prose = '\n'
/** Letters that a field takes: several times what its screen does, which is 2,000 of prose and 500 of a line. */
export const longestIn = (form: unknown) => (form === prose ? 10_000 : 2000)

const file = { id: '', name: '', type: '', size: 0, at: '' }
const category = {
  _id: '',
  createAt: '',
  updateAt: '',
  group: '',
  categoryId: '',
  value: '',
  sort: 0,
  createBy: '',
  name: '',
  valid: 1,
  custom: true,
  description: '',
  key: '',
}
const project = {
  caseName: '',
  caseDetail: prose,
  start: '',
  end: '',
  role: [''],
  businessField: '',
  workProject: [''],
  developEnvironment: [''],
  customCategory: [category],
} as const
const display = { hrName: true, hrAvatar: true, hrPosition: true, hrCompany: true, notConfirm: true }
const greeting = { isOpen: true, key: '' }
const englishQualification = { categoryId: '', score: '' }

/** Each field of each kind: one that does not stand here does not compile. */
export const fieldRights = {
  banner: {
    position: 'everybody',
    show: 'everybody',
    image: 'everybody',
    url: 'everybody',
    title: 'everybody',
    page: 'everybody',
    param: 'everybody',
    inject: 'everybody',
    toPageType: 'everybody',
    webViewParam: 'everybody',
    close: 'everybody',
    style: 'everybody',
    insertIndex: 'everybody',
  },
  category: {
    group: 'everybody',
    categoryId: 'everybody',
    value: 'everybody',
    sort: 'everybody',
    createBy: 'everybody',
    name: 'everybody',
    valid: 'everybody',
    custom: 'everybody',
    description: 'everybody',
    key: 'everybody',
  },
  chanel: { user: 'owner', area: ['owner', ''], city: ['owner', ''], line: ['owner', ''], station: ['owner', ''] },
  chinaCity: { code: 'everybody', name: 'everybody', sort: 'everybody' },
  company: {
    name: ['everybody', ''],
    shortName: ['everybody', ''],
    industry: ['everybody', ''],
    size: ['everybody', ''],
    logo: ['everybody', ''],
    description: ['everybody', prose],
    address: ['everybody', ''],
    addressMap: ['everybody', ''],
    city: ['everybody', ''],
    site: ['everybody', ''],
    images: ['everybody', ['']],
    certification: ['owner', ['']],
    status: 'everybody',
    createBy: 'everybody',
    grade: 'owner',
    gradeStart: 'owner',
    gradeEnd: 'owner',
  },
  config: { type: 'everybody', content: 'everybody' },
  country: {
    nationalFlag: 'everybody',
    jname: 'everybody',
    continentCode: 'everybody',
    continentJname: 'everybody',
    countryVisible: 'everybody',
    continentVisible: 'everybody',
    continentSort: 'everybody',
    countrySort: 'everybody',
  },
  delivery: {
    createBy: 'others',
    recruiter: ['others', ''],
    type: ['others', 'delivery'],
    positions: ['others', ['']],
  },
  emoji: { emoji: 'everybody' },
  greet: { createBy: 'others', type: ['others', 'jobhunt'], content: ['others', ''], visible: ['others', true] },
  history: { user: 'owner', keywords: ['owner', ['']] },
  hope: {
    user: 'recruiters',
    deviceId: 'owner',
    industry: ['recruiters', ['']],
    place: ['recruiters', ['']],
    position: ['recruiters', ''],
    salary: ['recruiters', { from: 0, to: 0 }],
    skill: ['recruiters', ['']],
  },
  inform: {
    user: 'owner',
    type: ['owner', 'person'],
    content: ['owner', ''],
    position: ['owner', ''],
    company: ['owner', ''],
    boss: ['owner', ''],
    person: ['owner', ''],
  },
  itTalent: {
    boss: 'others',
    company: 'others',
    name: ['others', ''],
    avatar: ['others', ''],
    id: ['others', ''],
    sex: ['others', 'M'],
    birth: ['others', ''],
    nationality: ['others', ''],
    projectLang: ['others', ['']],
    db: ['others', ['']],
    os: ['others', ['']],
    framework: ['others', ['']],
    ap: ['others', ['']],
    workProject: ['others', ['']],
    japanese: ['others', ''],
    english: ['others', ''],
    experience: ['others', 0],
    yearsInJapan: ['others', 0],
    startWorkMonth: ['others', ''],
    station: ['others', ''],
    city: ['others', ''],
    stationGroup: ['others', ''],
    role: ['others', ['']],
    personPr: ['others', ['']],
    remark: ['others', ['']],
    japaneseQualification: ['others', ['']],
    englishQualification: ['others', [englishQualification]],
    skillQualification: ['others', ['']],
    otherQualification: ['others', ['']],
    salary: ['others', { from: 0, to: 0 }],
    status: ['others', '1'],
    invalidTime: 'others',
    note: 'owner',
    polishNumber: 'owner',
  },
  mark: {
    user: 'others',
    type: ['others', 'position'],
    position: ['others', ''],
    employee: ['others', ''],
    itTalent: ['others', ''],
    company: ['others', ''],
    boss: ['others', ''],
  },
  message: {
    from: 'owner',
    to: ['owner', ''],
    unRead: ['owner', { unReadCount: 0 }],
    isFriend: ['owner', true],
    positions: ['owner', ['']],
    itTalents: ['owner', ['']],
    remark: ['owner', ''],
    contact: ['owner', true],
    isShow: ['owner', true],
    msg: 'owner',
  },
  position: {
    boss: 'everybody',
    createBy: 'everybody',
    company: 'everybody',
    type: ['everybody', '0'],
    name: ['everybody', ''],
    status: ['everybody', '1'],
    city: ['everybody', ''],
    station: ['everybody', ''],
    stationGroup: ['everybody', ''],
    line: ['everybody', ''],
    address: ['everybody', { address: '', number: '' }],
    addressMap: ['everybody', ''],
    location: ['everybody', { lat: 0, lng: 0 }],
    distance: ['everybody', 0],
    discussion: ['everybody', true],
    salary: ['everybody', { from: 0, to: 0 }],
    bonus: 'everybody',
    note: 'owner',
    experience: ['everybody', ''],
    interviewTimes: ['everybody', ''],
    interviewTimesV2: ['everybody', ''],
    hireType: ['everybody', ''],
    hireTypeV2: ['everybody', ['']],
    language: ['everybody', { japanese: '', english: '' }],
    valid: 'everybody',
    invalidTime: 'everybody',
    polishNumber: 'owner',
    // Full-time and hourly work.
    positionType: ['everybody', ''],
    workSystem: ['everybody', ''],
    jobContent: ['everybody', prose],
    requirements: ['everybody', prose],
    worktime: ['everybody', prose],
    persons: ['everybody', ''],
    recruitWay: ['everybody', ''],
    other: ['everybody', prose],
    tags: ['everybody', [{ id: '', type: 'skill' }]],
    project: ['everybody', ''],
    projectArea: ['everybody', ''],
    projectPhase: ['everybody', ''],
    projectTime: ['everybody', ''],
    projectSpace: ['everybody', { lang: [''], db: [''], os: [''], ap: [''], framework: [''], tool: [''] }],
    // IT cases.
    detail: ['everybody', ['']],
    businessField: ['everybody', ''],
    workProject: ['everybody', ['']],
    workPlace: ['everybody', true],
    nationality: ['everybody', ''],
    remark: ['everybody', ['']],
    managerAccount: ['owner', ''],
    workPeriod: ['everybody', { from: '', to: '', prolong: true, immediately: true, perennial: true }],
    person: ['everybody', { se: 0, pg: 0, bse: 0, leader: 0 }],
    timeWidth: ['everybody', { from: 0, to: 0 }],
    to: ['everybody', { business: true, personal: true }],
  },
  positionGroup: {
    title: 'everybody',
    icon: 'everybody',
    value: 'everybody',
    show: 'everybody',
    type: 'everybody',
    itCategory: 'everybody',
  },
  positionMapping: { name: 'everybody', position: 'everybody' },
  pushDetail: { user: 'owner', pushId: 'owner', unRead: ['owner', 0] },
  receiveAttach: {
    postUser: 'others',
    receiveUser: ['others', ''],
    attach: ['others', [file]],
    resumeType: 'others',
    isReceiveAttach: 'others',
    downloadCount: 'others',
  },
  resume: {
    createAt: 'recruiters',
    updateAt: 'recruiters',
    user: 'others',
    language: ['recruiters', { japanese: '', english: '' }],
    visaType: ['recruiters', ''],
    vantage: ['recruiters', prose],
    education: [
      'recruiters',
      [{ school: '', degree: '', start: '', end: '', major: '', degreeType: '', reviewCheck: closed }],
    ],
    experience: [
      'others',
      [{ position: '', content: prose, company: '', start: '', end: '', skill: [''], reviewCheck: closed }],
    ],
    attach: ['owner', [file]],
    visible: ['owner', true],
    agreeSendAttachToB: ['owner', true],
    autoGenerAttachResume: ['owner', true],
    reviewResume: 'owner',
    reviewVantage: 'owner',
    itHistory: [
      'recruiters',
      {
        itStartTime: '',
        workProject: [''],
        workStartTime: '',
        projectLang: [''],
        japanese: '',
        english: '',
        personPr: [''],
      },
    ],
    itExperience: ['recruiters', [{ company: '', start: '', end: '', itProject: [project] }]],
    skillQualification: ['recruiters', ['']],
    japaneseQualify: ['recruiters', ['']],
    englishQualification: ['recruiters', [englishQualification]],
    otherQualification: ['recruiters', ['']],
  },
  tag: {
    name: ['everybody', ''],
    type: ['everybody', 'skill'],
    position: ['everybody', ''],
    visible: 'everybody',
    valid: 'everybody',
    createBy: 'everybody',
  },
  unlike: {
    user: 'owner',
    type: ['owner', 'person'],
    id: ['owner', ''],
    boss: ['owner', ''],
    company: ['owner', ''],
  },
  user: {
    createAt: 'others',
    updateAt: 'others',
    // Recruiters read both of those whom they may reach: `visibility.ts`.
    phone: 'owner',
    email: ['owner', ''],
    emailConfirm: ['owner', '1'],
    name: ['strangers', ''],
    avatar: ['strangers', ''],
    sex: ['strangers', 'M'],
    birth: ['others', ''],
    firstJob: ['others', ''],
    yearsInJapan: ['others', 0],
    hometown: ['owner', ''],
    status: ['owner', ''],
    setting: ['strangers', { identity: 'jobhunt', job: 'employee', sound: true, disturb: true, message: true }],
    card: 'everybody',
    employee: ['owner', true],
    arbeit: ['owner', true],
    itcase: ['owner', true],
    closeReceiveEmail: ['owner', true],
    greetC: ['owner', greeting],
    greetB: ['owner', greeting],
    itcaseDisplay: ['owner', display],
    itTalentDisplay: ['owner', { ...display, name: true, avatar: true, salary: true }],
    wechatId: ['owner', ''],
    wechatNick: 'owner',
    unionid: 'owner',
    password: 'owner',
    roles: 'strangers',
    pushType: 'owner',
    deviceId: 'owner',
    loginCode: 'owner',
    valid: 'everybody',
  },
  version: {
    os: 'everybody',
    kind: 'everybody',
    version: 'everybody',
    title: 'everybody',
    content: 'everybody',
    buttontext: 'everybody',
    image: 'everybody',
    style: 'everybody',
  },
} satisfies { readonly [R in Resource]: Rights<Kinds[R]> }

const dates = ['createAt', 'updateAt']
type Table = Readonly<Record<string, Reader | readonly [Reader, unknown]>>

/** The fields that a reader sees, if there are any; strangers have a right only where it names them. */
const readBy = (table: Table, reader: Reader): ReadonlySet<string> | undefined => {
  const least = (name: string) => [table[name]].flat()[0] as Reader
  const names = Object.keys(table).filter(name => readers.indexOf(least(name)) <= readers.indexOf(reader))
  const isMeant = reader === 'strangers' ? names.some(name => least(name) === reader) : names.length > 0
  return isMeant ? new Set(['_id', ...dates.filter(name => !(name in table)), ...names]) : undefined
}

const open = mapValues(fieldRights, (table: Table) => new Map(readers.map(reader => [reader, readBy(table, reader)])))

/** What is open of a kind to somebody; nothing where all of it is closed to them. */
export const openTo = (reader: Reader, kind: Resource) => open[kind].get(reader)

/** In which form people write a field; none where only the service does. */
export const formOf = (kind: Resource, name: string) => {
  const table: Table = fieldRights[kind]
  const right = Object.hasOwn(table, name) ? table[name] : undefined
  return typeof right === 'string' ? undefined : right?.[1]
}
