import type { CompanyRecord } from './company.ts'
import type { PublishRemind, PublishStatus } from './position.ts'
import type { ReviewNote } from './resume.ts'
import type { Endpoint, ListReply, MaybeRecord, Page, RecordMeta, RecordQuery, ResourceApi } from './shapes.ts'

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
  /** Job title, as typed. */
  position?: string
  /** "0" in a new card. The app returns it as it was read. */
  status?: string
}

export interface GreetChoice {
  isOpen: boolean
  key: string
}

/** The recruiter's part of a shared picture of an IT case or talent. */
interface RecruiterDisplay {
  hrName?: boolean
  hrAvatar?: boolean
  hrPosition?: boolean
  hrCompany?: boolean
  /** Shares without asking again. */
  notConfirm?: boolean
}

/** A user record. */
export interface ServerUser extends RecordMeta {
  phone: string
  email: string
  /** "1" a confirmation mail was sent; "2" its link was opened: only the server sets this. */
  emailConfirm: '1' | '2'
  name: string
  avatar: string
  sex: 'M' | 'F'
  /** Like "1998-04-30". */
  birth: string
  /** First day of a month, like "2020-04-01". Empty: no work experience yet; null: not given. */
  firstJob: string | null
  yearsInJapan: number
  /** Code from 'GET /api/chinaCity/list', such as "310000". */
  hometown: string
  /** Job-hunting status: list 4002, such as "0004". */
  status: string
  setting: UserSetting
  card: RecruiterCard
  employee: boolean
  arbeit: boolean
  itcase: boolean
  closeReceiveEmail: boolean
  greetC: GreetChoice
  greetB: GreetChoice
  itcaseDisplay: RecruiterDisplay
  itTalentDisplay: RecruiterDisplay & { name?: boolean; avatar?: boolean; salary?: boolean }
  wechatId: string
  wechatNick: string
  unionid: string
  /** Only tells that the account has a password; never contains it. Missing without one. */
  password: 'true'
  roles: string[]
  pushType: 'ios' | 'android'
  deviceId: string
  /** Opaque value that goes back with the request for a code. */
  loginCode: string
  /** 0: deregistered. */
  valid: 0 | 1
}

export interface WechatServiceInfo {
  corpId: string
  errMsg: string
  url: string
}

export interface UserReviewStatus {
  /** False: the seeker's resume failed its review. */
  result: boolean
  showPage?: { [screen: string]: boolean }
  note?: ReviewNote
}

export interface UserApi extends ResourceApi<'user', ServerUser, 'POST update'> {
  /** Users by id; recruiters with their companies. */
  'GET /api/user/list': Endpoint<
    { condition: { keys: string[] } } & Page,
    ListReply<
      ServerUser,
      { [kind: string]: { [id: string]: unknown }; company: { [id: string]: Partial<CompanyRecord> } }
    >
  >
  /**
   * Joined with the company of the person's card. With only a `phone` in the condition, guests ask if that number has an
   * account: the reply repeats it, maybe with a `loginCode`, or is empty. With an `email`, it holds the owner's `_id`.
   */
  'GET /api/user/get': Endpoint<
    RecordQuery<ServerUser>,
    Partial<ServerUser> & { options?: { company?: { [id: string]: Partial<CompanyRecord> | undefined } } }
  >
  /** `status` beside `data` changes the job-hunting status, like a field of the record. */
  'PUT /api/user/update': Endpoint<
    { id: string; data: Partial<ServerUser>; status?: undefined } | { id: string; status: string; data?: undefined },
    MaybeRecord<ServerUser>
  >
  /** False if the person has blocked the requesting user. After a scan: the person's name, or a refusal. */
  'GET /api/user/canAccess': Endpoint<
    { user: string } | { user: string; it: boolean; kind: 'scan' },
    boolean | { shortName: string }
  >
  'GET /api/user/checkCanPublish': Endpoint<object, PublishRemind>
  'GET /api/user/checkUpdatePosition': Endpoint<{ condition: { type: PublishStatus } }, PublishRemind>
  'GET /api/user/checkUpdateItPosition': Endpoint<object, PublishRemind>
  'GET /api/user/checkUpdateTalent': Endpoint<object, PublishRemind>
  /** Part of the sign-out, which ends here if this fails. */
  'GET /api/user/clearPushId': Endpoint<object, unknown>
  'POST /api/user/getReviewUserStatus': Endpoint<{ condition: { user: string } }, UserReviewStatus>
  'GET /api/user/getWechatService': Endpoint<object, WechatServiceInfo>
  /** Deregisters the signed-in account. */
  'POST /api/user/logout': Endpoint<object, unknown>
  'PUT /api/user/phoneChange': Endpoint<{ phone: string; code: string; id: string }, unknown>
  'POST /api/user/recoredUseDuration': Endpoint<{ userId: string; useDuration: number }, unknown>
  'PUT /api/user/restPass': Endpoint<{ password: string }, unknown>
  /** Mails a link to a page of the server, which confirms the address. */
  'POST /api/user/sendMail': Endpoint<{ name: string; mail: string }, unknown>
  'GET /api/wechat/bind': Endpoint<
    { code: string },
    { wechatUsed: true } | { wechatUsed?: false; nickname: string; unionid: string }
  >
  'GET /api/wechat/unbind': Endpoint<object, unknown>
}
