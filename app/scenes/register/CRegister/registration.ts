import { type Entry, hasNoExperience, type UserRegisterData } from '#/core/storage/records/UserRegisterData'
import type { HopeRecord, ResumeEducation, ResumeExperience, SeekerRegistration, ServerUser } from '#contract'
import type { Step } from './steps'

const keysOf = (entries: readonly Entry[] = []) => entries.map(({ key }) => key)

const FIRST_YEAR = 1990
const BEFORE = `${FIRST_YEAR}以前`
const yearOf = (day = '') => day.slice(0, 4)
const monthOf = (day = '') => (Number(yearOf(day)) < FIRST_YEAR ? `${FIRST_YEAR - 1}-01` : day.slice(0, 7))

/** True for degrees with a major. */
export const hasMajor = (degree?: Entry) => degree?.key !== '0001' && degree?.key !== '0003'

const experience = (data: UserRegisterData, skill: string[]): ResumeExperience => ({
  company: data.companyName ?? '',
  content: data.workContent ?? '',
  start: monthOf(data.companyStartTime),
  end: data.companyEndTime === '1' ? '至今' : monthOf(data.companyEndTime),
  position: data.companyPosition?.key ?? '',
  skill,
})

const education = (data: UserRegisterData): ResumeEducation => {
  const { educationStartTime: start, educationEndTime: end, maxLevelEducation: degree } = data
  const isLongAgo = Number(yearOf(start)) < FIRST_YEAR
  return {
    degree: degree?.key ?? '',
    start: isLongAgo ? BEFORE : yearOf(start),
    end: isLongAgo ? BEFORE : yearOf(end),
    major: hasMajor(degree) ? (data.educationSubjectName ?? '') : '',
    school: data.educationSchoolName ?? '',
    degreeType: data.maxLevelEducationType?.key,
  }
}

const hope = (data: UserRegisterData, skill: string[]): Partial<HopeRecord> => ({
  industry: keysOf(data.hopeIndustryList),
  place: keysOf(data.hopeCityList),
  position: data.hopePosition?.key,
  salary: { from: data.hopeStartSalary ?? '', to: data.hopeEndSalary ?? '' },
  skill,
})

/** True if the seeker has entered a job or an internship. */
export const hasWorked = (list: readonly Step[], data: UserRegisterData) =>
  list.includes('7') && !(hasNoExperience(data) && data.noWorkExpFlag)

interface Form {
  user: string
  deviceId?: string
  /** Requested steps; the server has the data of the others. */
  list: readonly Step[]
  data: UserRegisterData
  /** True if the address is new or has not been confirmed yet. */
  isNewMail: boolean
  /** Ids of the skill tags. */
  skills: { work: string[]; hope: string[] }
}

/** Body of the registration request. */
export const registration = ({ user, deviceId = '', list, data, isNewMail, skills }: Form): SeekerRegistration => {
  const basic: Partial<ServerUser> = {
    ...(isNewMail && { email: data.email, emailConfirm: '1' }),
    name: data.name,
    birth: data.birth,
    sex: data.sexItem?.key,
    setting: { identity: 'jobhunt', job: 'employee', message: null, sound: true, disturb: null },
    hometown: data.city?.key || data.province?.key || undefined,
    yearsInJapan: data.notInJp ? 0 : Number(data.yearsInJapan),
  }
  return {
    resumeData: {
      agreeSendAttachToB: data.agreeSendAttachToB === true,
      user,
      ...(list.includes('1') && {
        language: { japanese: data.jpSelected?.key, english: data.enSelected?.key },
        visaType: data.passportType?.key ?? '0011',
      }),
      ...(hasWorked(list, data) && {
        experience: [experience(data, skills.work)],
        autoGenerAttachResume: data.autoGenerateResume === true,
      }),
      ...(list.includes('11') && { education: [education(data)] }),
    },
    hopeData: list.includes('13') ? { deviceId, user, ...hope(data, skills.hope) } : {},
    userData: {
      ...(list.includes('1') && basic),
      ...(list.includes('5') && { status: data.cIdentityStatus?.key }),
      ...(list.includes('6') && { firstJob: data.firstJob }),
      ...(list.includes('16') && { avatar: data.avatar }),
    },
  }
}
