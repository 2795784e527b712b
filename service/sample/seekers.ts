import { CodeDictionary } from '../../app/data/CodeDictionary.ts'
import type { ChanelRecord, HopeRecord, ResumeRecord, ServerUser } from '../../contract/index.ts'
import { itResume } from './itResumes.ts'
import { type Job, jobs } from './jobs.ts'
import { daysAgo, monthsFromNow, sampleId, seededRandom } from './random.ts'
import { somewhere } from './stations.ts'
import { skillIds } from './tags.ts'
import { categoryId, idsOf } from './vocabulary.ts'

/** Fictitious phone numbers: Japan assigns none with this prefix. */
export const phone = (number: number) => `8190000${String(number).padStart(5, '0')}`

export const surnames = '王李张刘陈杨黄赵周吴徐孙马朱胡郭何林高罗郑梁谢宋唐许邓冯韩曹'
export const women = ['思雨', '静怡', '晓彤', '佳宁', '若溪', '梦洁', '雅琪', '欣妍', '子涵', '语桐', '安琪', '书瑶']
export const men = ['浩然', '宇航', '志远', '子轩', '俊杰', '明哲', '嘉伟', '天宇', '文博', '泽楷', '建宁', '家辉']
const universities = ['临江理工大学', '霞ヶ峰大学', '青葉台国際大学']
export const schools = [
  '星河大学',
  '临江理工大学',
  '东岭师范大学',
  '海桥外国语学院',
  '翠湖职业技术学院',
  '霞ヶ峰大学',
  '青葉台国際大学',
  '汐見専門学校',
]
export const formerCompanies = [
  '远桥贸易有限公司',
  '蓝岸网络科技有限公司',
  '禾木餐饮管理有限公司',
  '东屿物流有限公司',
  '株式会社ツキハネリ商事',
  '株式会社ソラカガリ',
]
const strengths = [
  '性格开朗，适应能力强，与日本同事合作顺利。',
  '做事踏实细致，能独立完成工作，也愿意帮助团队。',
  '学习能力强，对新事物有好奇心，希望在日本长期发展。',
  '有丰富的接客经验，能用中文、日语和简单英语交流。',
]
/** Kinds of work with customer contact. */
const withGuests = ['0801', '0901', '1404', '1408']
const cities = ['130001', '130001', '130001', '140007', '110001', '120006', '270008', '230006']
export const pictures = (first: number, count: number, step = 1) =>
  Array.from({ length: count }, (_, index) => `000000000000000000000${first + index * step}`)
export const womenPictures = pictures(400, 12)
export const menPictures = pictures(412, 12)

export type Sample<T> = Partial<T> & { _id: string }

export const year = new Date().getFullYear()

/** Job wishes; office work and IT are the most frequent. */
const wished = jobs.flatMap(job => Array.from({ length: { '0301': 7, '1302': 5 }[job.key] ?? 1 }, () => job))

/** Levels of Japanese in the IT resume, from the highest to the lowest. */
const itLevels = [['0010'], ['0002', '0005', '0011'], ['0003', '0006'], ['0004', '0007', '0009'], ['0008']]
const levelIds = idsOf('Lang/Japanese')
const exams: { [level: string]: string } = { '0002': 'JLPT N1', '0003': 'JLPT N2', '0004': 'JLPT N3' }
const languageIds = new Set(idsOf('Env/DevLang'))

/** Removes contradictions between randomly chosen fields. */
const makeAgree = (number: number, user: Sample<ServerUser>, resume: Sample<ResumeRecord>) => {
  const { itHistory, language, experience: [last] = [], education: [school] = [] } = resume
  if (last) {
    const { status, yearsInJapan } = user
    const firstJob = user.firstJob ?? ''
    if (last.start < firstJob) last.start = firstJob.slice(0, 7)
    if (last.end === '至今') user.status = '0004'
    else if (status === '0004') user.status = '0002'
    if (!yearsInJapan) last.company = formerCompanies[number % 4] ?? ''
    // A student visa excludes full-time work.
    if (resume.visaType === '0004') resume.visaType = '0001'
  }
  if (school && /职业|専門/.test(school.school)) school.degree = '0004'
  if (!itHistory) return
  const level = language?.japanese ?? ''
  itHistory.japanese = levelIds[itLevels.findIndex(keys => keys.includes(level))] ?? ''
  resume.japaneseQualify = exams[level] ? [categoryId('Lang/JapaneseQualify', exams[level])] : []
  const projects = (resume.itExperience ?? []).flatMap(({ itProject }) => itProject)
  const used = projects.flatMap(({ developEnvironment }) => developEnvironment).filter(id => languageIds.has(id))
  itHistory.projectLang = [...new Set([...used, ...(itHistory.projectLang ?? [])])].slice(0, 5)
}

/** A seeker with a matching resume and job wish, by default for one of the frequent jobs. */
export const seeker = (number: number, wish?: Job) => {
  const luck = seededRandom(7000 + number)
  const { between, chance, pick, some } = luck
  const id = sampleId('5e', number)
  const woman = chance(0.5)
  const age = between(wish ? 28 : 21, 44)
  const job = wish ?? pick(wished)
  const worked = Math.max(0, age - between(22, 25))
  const isEngineer = job.key === '1302'
  const months = (back: number) => `${year - back}-${String(between(1, 12)).padStart(2, '0')}`
  const hourly = job.hourly !== undefined && chance(0.5)
  const kept = { createAt: daysAgo(between(20, 400)), updateAt: daysAgo(between(0, 20)) }

  const user: Sample<ServerUser> = {
    _id: id,
    phone: phone(1000 + number),
    email: `seeker${number}@kivo.example`,
    emailConfirm: '2',
    name: pick([...surnames]) + pick(woman ? women : men),
    avatar: pick(woman ? womenPictures : menPictures),
    sex: woman ? 'F' : 'M',
    birth: `${year - age}-${String(between(1, 12)).padStart(2, '0')}-${String(between(1, 28)).padStart(2, '0')}`,
    firstJob: worked ? `${year - worked}-04-01` : '',
    yearsInJapan: Math.min(worked + 2, between(0, 12)),
    hometown: pick(['210200', '220100', '230100', '310000', '350100', '370200', '410100', '440300', '510100']),
    status: worked ? pick(['0003', '0002', '0004']) : pick(['0006', '0008', '0001']),
    setting: { identity: 'jobhunt', job: isEngineer ? 'itcase' : hourly ? 'arbeit' : 'employee', sound: true },
    employee: true,
    arbeit: hourly,
    itcase: isEngineer,
    wechatId: `kivo_sample_${number}`,
    valid: 1,
    ...kept,
  }
  const resume: Sample<ResumeRecord> = {
    ...kept,
    _id: sampleId('7e', number),
    user: id,
    language: {
      japanese: job.major ? pick(job.japanese) : pick(CodeDictionary['1008'].all.slice(1)).key,
      english: pick(CodeDictionary['1009'].all.slice(1)).key,
    },
    visaType: pick(['0001', '0001', '0004', '0005', '0006', '0008']),
    vantage: pick(worked && withGuests.includes(job.key) ? strengths : strengths.slice(0, -1)),
    education: [
      {
        school: pick(job.major ? universities : schools),
        degree: pick(job.major ? ['0005', '0006'] : ['0004', '0005', '0005', '0006']),
        start: String(year - age + 18),
        end: String(year - age + 22),
        major: job.major ?? pick(['日语', '国际贸易', '计算机科学', '经营学', '旅游管理', '会计学']),
        degreeType: '1',
      },
    ],
    experience: worked
      ? [
          {
            position: job.key,
            content: some(job.tasks, 3).join('；'),
            company: pick(formerCompanies),
            start: months(worked),
            end: chance(0.5) ? '至今' : `${year - 1}-12`,
            skill: some(skillIds(job.key), 3),
          },
        ]
      : [],
    attach: [],
    visible: true,
    agreeSendAttachToB: true,
    ...(isEngineer && {
      itHistory: {
        workStartTime: pick(['0000', '0001', '0001', monthsFromNow(1), monthsFromNow(2), monthsFromNow(3)]),
        itStartTime: worked ? `${year - worked}-04` : '0000',
        workProject: idsOf('WorkProcess').slice(between(0, 3), between(4, 8)),
        projectLang: some(idsOf('Env/DevLang').slice(0, 10), between(1, 4)),
        japanese: pick(idsOf('Lang/Japanese').slice(0, 4)),
        english: pick(idsOf('Lang/English')),
        personPr: ['チームの作業を円滑に進められる'],
      },
      ...itResume(number, id, worked),
    }),
  }
  const hope: Sample<HopeRecord> = {
    ...kept,
    _id: sampleId('40', number),
    user: id,
    position: job.key,
    industry: some(job.industries, 2),
    place: [pick(cities), '', ''],
    salary: { from: job.pay[0] + between(-3, 8), to: job.pay[1] + between(0, 10) },
    skill: some(skillIds(job.key), 3),
  }
  const { area, place } = somewhere(luck)
  const chanel: Sample<ChanelRecord> = {
    _id: sampleId('c4', number),
    user: id,
    area,
    city: place.city,
    line: place.line,
  }
  makeAgree(number, user, resume)
  return { user, resume, hopes: [hope], chanels: hourly ? [chanel] : [] }
}
