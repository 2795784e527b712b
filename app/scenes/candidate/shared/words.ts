import { dialledPhone } from '#/core/helper/phone'
import { readTime } from '#/core/helper/time'
import { helper } from '#/core/ServiceHub'
import { BasicInfoOptions } from '#/data/BasicInfoOptions'
import { CodeDictionary } from '#/data/CodeDictionary'
import { IndustryTable } from '#/data/IndustryTable'
import { PrefectureTable } from '#/data/places/PrefectureTable'
import type { NamedHope, ResumeExperience } from '#contract'
import type { Candidate } from './CandidateModel'

/** Texts of a seeker's job. */
export interface JobInWords {
  jobCompany: string
  /** Job title; the misspelt name is intended. */
  jobPostion: string
  jobStartEnd: string
  jobContent: string
  /** Ids of skill tags. */
  jobSkill: readonly string[]
}

const NOW = '至今'
const endOf = ({ end }: ResumeExperience) => (end === NOW ? Number.MAX_VALUE : readTime(end ?? '').getTime() || 0)

/** Sorted: the present job first, then by end date. */
export const jobsInWords = (experience: readonly ResumeExperience[] = []) =>
  experience
    .toSorted((a, b) => endOf(b) - endOf(a))
    .map(
      (job): JobInWords => ({
        jobCompany: job.company ?? '',
        jobPostion: helper.positionName(job.position),
        jobStartEnd: helper.workTime(job),
        jobContent: job.content ?? '',
        jobSkill: job.skill ?? [],
      }),
    )

/** Sorted by degree, the highest first. */
export const schoolsInWords = ({ education = [] }: Candidate['resume']) =>
  helper.highestFirst(education).map(entry => ({
    school: entry.school,
    major: entry.major,
    degreeDesc: helper.degreeName(entry),
    learnTime: helper.schoolTime(entry),
  }))

export const wishInWords = ({ _id, position, place, industry, salary, skillData }: NamedHope) => ({
  _id,
  position,
  places: (place ?? []).filter(Boolean).map(code => PrefectureTable.text(code)),
  industryDesc: IndustryTable.texts(industry),
  salaryDesc: helper.formatSalary(salary?.from, salary?.to, '0', false, { emptySalaryDesc: '薪资面议' }),
  hopePosition: helper.positionName(position),
  skillData: skillData ?? [],
})
export type WishInWords = ReturnType<typeof wishInWords>

export const statusName = (status?: string) => CodeDictionary['4002'].text(status || '0001')

/** Name of a visa type; empty for unspecific ones. */
export const visaName = (visaType?: string) =>
  BasicInfoOptions.passportTypeUseData.find(({ key }) => key === visaType)?.value ?? ''

export const yearsInJapan = (years: number | string = 0) => (Number(years) > 0 ? `来日${years}年` : '')

/** Texts of the page's head. */
export const personInWords = ({ employee, resume }: Candidate) => {
  const age = helper.fullYearsSince(employee.birth)
  const worked = helper.fullYearsSince(employee.firstJob)
  const { japanese, english } = resume.language ?? {}
  return {
    avatar: employee.avatar,
    sex: employee.sex,
    statusDesc: statusName(employee.status),
    birthDesc: age === undefined ? '' : `${age}岁`,
    firstJobDesc: worked === undefined ? '' : `${worked}年经验`,
    highDegreeDesc: schoolsInWords(resume)[0]?.degreeDesc ?? '',
    japaneseDesc: helper.languageLevel('japanese', japanese),
    englishDesc: helper.languageLevel('english', english),
    yearsInJapanDesc: yearsInJapan(employee.yearsInJapan),
    visaTypeDesc: visaName(resume.visaType),
    phoneNumber: dialledPhone(employee.phone),
    email: employee.emailConfirm === '2' ? employee.email : undefined,
  }
}

/** Title of a shared page: the person, their strengths, and an ending such as the work place. */
export const shareTitle = (name: string, facts: readonly (string | undefined)[], end = '') =>
  name + facts.flatMap(fact => (fact ? `${fact}+` : [])).join('') + end
