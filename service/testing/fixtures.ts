import type { RecruiterCard, WrittenCase, WrittenPosition, WrittenTalent } from '../../contract/index.ts'

/** Records as the app sends them, whole, with what a test is about. */

const offer = {
  ...{
    boss: '',
    company: '',
    name: '职位',
    status: '1',
    experience: '',
    interviewTimes: '',
    hireType: '',
    hireTypeV2: [],
  },
  ...{ city: '', station: '', stationGroup: '', line: '', address: { address: '', number: '' }, discussion: false },
  language: { japanese: '', english: '' },
  status: '1',
} as const

export const writtenPosition = (about: Partial<WrittenPosition>): WrittenPosition => ({
  ...{
    ...offer,
    hireTypeV2: [],
    type: '0',
    positionType: '',
    salary: { from: 10, to: 20 },
    addressMap: '',
    distance: 0,
  },
  ...{ jobContent: '', requirements: '', worktime: '', persons: '', recruitWay: '', other: '', tags: [] },
  ...{ project: '', projectArea: '', projectPhase: '', projectTime: '', projectSpace: {} },
  ...about,
})

export const writtenCase = (about: Partial<WrittenCase>): WrittenCase => ({
  ...{ ...offer, hireTypeV2: [], type: '2', detail: [], businessField: '', workProject: [], workPlace: false },
  ...{ nationality: '', remark: [], managerAccount: '', salary: { from: '', to: '' }, timeWidth: { from: '', to: '' } },
  projectSpace: { lang: [], db: [], os: [], ap: [], framework: [] },
  workPeriod: { from: '', to: '', prolong: false, immediately: true, perennial: true },
  person: { se: 1, pg: 0, bse: 0, leader: 0 },
  to: { business: true, personal: true },
  ...about,
})

export const writtenTalent = (about: Partial<WrittenTalent>): WrittenTalent => ({
  ...{ boss: '', company: '', name: '技術者', avatar: '', id: '', sex: 'M', birth: '', nationality: '', status: '1' },
  ...{ projectLang: [], db: [], os: [], framework: [], ap: [], workProject: [], role: [], personPr: [], remark: [] },
  ...{ japanese: '', english: '', experience: '', yearsInJapan: '', startWorkMonth: '', salary: { from: 0, to: 0 } },
  ...{ station: '', city: '', stationGroup: '', japaneseQualification: [], englishQualification: [] },
  ...{ skillQualification: [], otherQualification: [] },
  ...about,
})

export const writtenCard = (about: RecruiterCard): Required<RecruiterCard> => ({
  ...{ name: '佐藤', company: '', position: '', avatar: '', status: '0' },
  ...about,
})
