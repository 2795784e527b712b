import type { ChanelRecord, HopeRecord, ResumeExperience, ServerUser } from '../../contract/index.ts'
import { engineerResume } from './engineerResume.ts'
import { jobOf } from './jobs.ts'
import { sampleId } from './random.ts'
import { resumeFiles } from './resumeFiles.ts'
import {
  formerCompanies,
  menPictures,
  phone,
  pictures,
  type Sample,
  schools,
  seeker,
  womenPictures,
  year,
} from './seekers.ts'
import { skillIds } from './tags.ts'
import { categoryId } from './vocabulary.ts'

/** Sample people printed at the start of the service: complete, so that the app opens on its tabs. */
export const samplePeople = { seeker: phone(1), recruiter: phone(2), engineer: phone(3) }
export const linYueId = sampleId('5e', 1)
export const engineerId = sampleId('5e', 2)
export const friendId = sampleId('5e', 5)
export const goneId = sampleId('4e', 900)
export const leftSeekerId = sampleId('5e', 900)
const newSeekerId = sampleId('5e', 901)
const serviceId = sampleId('ce', 1)

const hope = (number: number, user: string, key: string, wish: Partial<HopeRecord>): Sample<HopeRecord> => ({
  _id: sampleId('40', number),
  user,
  position: key,
  industry: [],
  place: ['130001', '', ''],
  salary: { from: jobOf(key)?.pay[0] ?? 20, to: jobOf(key)?.pay[1] ?? 30 },
  skill: skillIds(key).slice(0, 3),
  ...wish,
})

const job = (key: string, company: string | undefined, start: string, end: string): ResumeExperience => ({
  position: key,
  company: company ?? '',
  content: jobOf(key)?.tasks.join('；') ?? '',
  start,
  end,
  skill: skillIds(key).slice(0, 3),
})

export const linYue = () => {
  const { user, resume } = seeker(1)
  const chanel = (number: number, line: string, station?: string): Sample<ChanelRecord> => ({
    _id: sampleId('c4', 1000 + number),
    user: user._id,
    area: '03',
    city: '130001',
    line,
    ...(station && { station }),
  })
  const unclear = {
    checkType: '2',
    checkUser: '',
    note: { title: '工作内容不够具体', content: '请写明您负责的工作和成果，不要只写公司介绍。' },
  }
  return {
    user: {
      ...user,
      phone: samplePeople.seeker,
      email: 'linyue@kivo.example',
      name: '林悦',
      sex: 'F' as const,
      avatar: womenPictures[2],
      birth: `${year - 28}-05-16`,
      firstJob: `${year - 6}-04-01`,
      yearsInJapan: 6,
      status: '0004',
      setting: { identity: 'jobhunt' as const, job: 'employee' as const, sound: true },
      arbeit: true,
      itcase: false,
      unionid: 'wx-lin-yue',
      wechatNick: '林悦',
    },
    resume: {
      ...resume,
      itHistory: undefined,
      visaType: '0001',
      language: { japanese: '0003', english: '0006' },
      education: [
        {
          school: schools[6] ?? '',
          degree: '0006',
          start: String(year - 8),
          end: String(year - 6),
          major: '经营学',
          degreeType: '1',
        },
        {
          school: schools[0] ?? '',
          degree: '0005',
          start: String(year - 12),
          end: String(year - 8),
          major: '日语',
          degreeType: '1',
        },
      ],
      experience: [
        job('0101', formerCompanies[4], `${year - 3}-04`, '至今'),
        job('1602', formerCompanies[0], `${year - 5}-04`, `${year - 3}-03`),
        { ...job('0901', formerCompanies[2], `${year - 6}-04`, `${year - 5}-03`), reviewCheck: [unclear] },
      ],
      attach: resumeFiles.filter(({ owner }) => owner === user._id).map(({ entry }) => entry),
    },
    hopes: [
      hope(1, user._id, '0101', {}),
      hope(1001, user._id, '1602', { place: ['130001', '140007', ''] }),
      hope(1002, user._id, '0501', { place: [], industry: ['05', '15'] }),
    ],
    chanels: [
      chanel(1, '11302'),
      chanel(2, '11332', '1133220'),
      chanel(3, '11332', '1133223'),
      chanel(4, '11312'),
      chanel(5, '28004'),
    ],
  }
}

export const engineer = () => {
  const { user, resume } = seeker(2)
  const ids = (group: string, ...values: string[]) => values.map(value => categoryId(group, value))
  const phases = ids('WorkProcess', '基本設計', '詳細設計', '製造', '単体テスト', '結合テスト')
  return {
    user: {
      ...user,
      phone: samplePeople.engineer,
      email: 'chenhaoyu@kivo.example',
      name: '陈浩宇',
      sex: 'M' as const,
      avatar: menPictures[3],
      birth: `${year - 31}-09-03`,
      firstJob: `${year - 8}-04-01`,
      yearsInJapan: 7,
      status: '0004',
      setting: { identity: 'jobhunt' as const, job: 'itcase' as const, sound: true },
      employee: true,
      arbeit: false,
      itcase: true,
    },
    resume: {
      ...resume,
      language: { japanese: '0002', english: '0003' },
      visaType: '0001',
      itHistory: {
        itStartTime: `${year - 8}-04`,
        workStartTime: '0001',
        workProject: phases,
        projectLang: ids('Env/DevLang', 'Java', 'TypeScript', 'SQL'),
        japanese: categoryId('Lang/Japanese', 'ビジネスレベル（N1相当）'),
        english: categoryId('Lang/English', '日常会話レベル'),
        personPr: [
          '要件の確認からリリースまで一人で担当した経験がある',
          '中国と日本のチームの間に立って開発を進められる',
        ],
      },
      ...engineerResume(user._id),
      experience: [
        job('1302', '株式会社ソラカガリ', `${year - 2}-04`, '至今'),
        job('1302', '株式会社アオナギシステム', `${year - 4}-04`, `${year - 2}-03`),
      ],
      education: [
        {
          school: '青葉台国際大学',
          degree: '0006',
          start: String(year - 10),
          end: String(year - 8),
          major: '情報工学',
        },
        {
          school: '临江理工大学',
          degree: '0005',
          start: String(year - 14),
          end: String(year - 10),
          major: '计算机科学',
        },
      ].map(school => ({ ...school, degreeType: '1' })),
      attach: resumeFiles.filter(({ owner }) => owner === user._id).map(({ entry }) => entry),
    },
    hopes: [hope(2, user._id, '1302', { place: ['130001', '140007', ''] })],
    chanels: [],
  }
}

/** The recruiter of the first company. */
export const zhou = (recruiter: Sample<ServerUser>): Sample<ServerUser> => {
  const card = { ...recruiter.card, name: '周明哲', position: '採用担当', avatar: pictures(504, 1)[0] }
  const { name, avatar } = card
  return { ...recruiter, phone: samplePeople.recruiter, email: 'zhou@kivo.example', name, avatar, card }
}

export const others = (): Sample<ServerUser>[] => [
  { _id: goneId, name: '山口直樹', card: { name: '山口直樹', position: '採用担当' }, valid: 0 },
  // New recruiters: one without a card, one without a position.
  { _id: sampleId('4e', 901), phone: phone(5901), setting: { identity: 'recruit', sound: true }, valid: 1 },
  {
    _id: sampleId('4e', 902),
    phone: phone(5902),
    name: '孙磊',
    setting: { identity: 'recruit', sound: true },
    card: { company: sampleId('c0', 7), name: '孙磊', position: '人事担当', avatar: pictures(502, 1)[0], status: '1' },
    valid: 1,
  },
  // People in the network: one who has left, and one with an empty profile.
  {
    _id: leftSeekerId,
    name: '何静',
    sex: 'F',
    avatar: womenPictures[5],
    setting: { identity: 'jobhunt' },
    valid: 0,
  },
  {
    _id: newSeekerId,
    phone: phone(3901),
    name: '苏晚',
    sex: 'F',
    avatar: womenPictures[9],
    birth: `${year - 24}-02-11`,
    firstJob: '',
    setting: { identity: 'jobhunt', job: 'employee', sound: true },
    valid: 1,
  },
  { _id: serviceId, name: 'Kちゃん', avatar: womenPictures[7], roles: ['customerService'], valid: 1 },
]
