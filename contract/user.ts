import type { Endpoint, ListQuery, MaybeRecord } from './shapes.ts'

export type Identity = 'jobhunt' | 'recruit'
export type JobKind = 'employee' | 'arbeit' | 'itcase'

export interface UserSetting {
  identity?: Identity
  job?: JobKind
  sound?: boolean
  /** No push notices from 20:00 to 08:00. */
  disturb?: boolean | null
  message?: boolean | null
}

export interface RecruiterCard {
  company?: string
  name?: string
  avatar?: string
  position?: string
  email?: string
  status?: string
}

export interface GreetChoice {
  isOpen: boolean
  key: string
}

/** What the server keeps of a person. */
export interface ServerUser {
  _id: string
  phone: string
  email: string
  /** "1" a confirmation mail was sent, "2" the address is confirmed. */
  emailConfirm: '1' | '2'
  name: string
  avatar: string
  sex: 'M' | 'F'
  birth: string
  /** Empty: no work experience yet; null: not given. */
  firstJob: string | null
  yearsInJapan: number
  hometown: string
  status: string
  setting: UserSetting
  card: RecruiterCard
  employee: boolean
  arbeit: boolean
  itcase: boolean
  closeReceiveEmail: boolean
  greetC: GreetChoice
  greetB: GreetChoice
  itcaseDisplay: {
    hrName?: boolean
    hrAvatar?: boolean
    hrPosition?: boolean
    hrCompany?: boolean
    notConfirm?: boolean
  }
  itTalentDisplay: {
    name?: boolean
    avatar?: boolean
    salary?: boolean
    hrName?: boolean
    hrAvatar?: boolean
    hrPosition?: boolean
    hrCompany?: boolean
    notConfirm?: boolean
  }
  wechatId: string
  wechatNick: string
  unionid: string
  /** Tells only that the account has a password; never the password. */
  password: 'true'
  roles: string[]
  pushType: 'ios' | 'android'
  deviceId: string
  /** 0: deregistered. */
  valid: 0 | 1
}

export interface UserApi {
  'GET /api/user/get': Endpoint<{ id: string; select?: string } | ListQuery<ServerUser>, MaybeRecord<ServerUser>>
  'PUT /api/user/update': Endpoint<{ id: string; data: Partial<ServerUser> }, unknown>
}
