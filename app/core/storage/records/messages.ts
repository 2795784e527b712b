/** Card of a full-time or hourly position; its values are display texts. */
export interface JobCard {
  _id: string
  name: string
  datatype?: undefined
  bonus?: boolean | ''
  city?: string
  station?: string | false
  line?: string
  jobContent?: string
  boss?: string
  bossAvatar?: string
  time?: string
  japanese?: string
  salary?: string
  experience?: string
  project?: string
  positionType?: string
  updateDate?: string
  workSystem?: string
}

/** Card of an IT case. */
export interface ItCaseCard {
  _id: string
  name: string
  datatype: string
  bonus?: boolean
  salary?: string
  projectSpace?: string
  workProject?: string
  japanese?: string
  english?: string
  workPeriod?: string
  workPlace?: string
  interview?: string
  updateAt?: string
  jobContent?: string
  bossId?: string
  boss?: string
  bossAvatar?: string
  time?: string
}

export const isItCase = (card: JobCard | ItCaseCard): card is ItCaseCard => card.datatype === '2'

/** Card of an IT talent that a company offers. Contains further fields of its source. */
export interface TalentCard {
  _id: string
  name: string
  idNumber?: string
  avatar?: string
  sex?: string
  age?: string
  nationality?: string
  projectLanguage?: string
  japanese?: string
  experience?: string
  yearsInJapan?: string
  startWorkMonth?: string
  bossId?: string
  bossName?: string
  bossAvatar?: string
  time?: string
}

export type Reply = 'accept' | 'deny'

/** Payloads by kind of message. */
interface Kinds {
  text: object
  greet: object
  image: { mime: string; file: string }
  card: JobCard | ItCaseCard
  talentCard: TalentCard
  /** A resume; a refusal contains no file. */
  attachment: { action: Reply; file?: string; mime?: string; size?: number }
  wechat: { action: Reply }
  wechatrexchange: object
  sendMyselfWechat: object
  requireResume: object
  inviteInterview: { interviewTime?: string }
  interviewConfirm: { action: Reply }
  pass: object
}
export type Kind = keyof Kinds

const kinds: { [K in Kind]: true } = {
  text: true,
  greet: true,
  image: true,
  card: true,
  talentCard: true,
  attachment: true,
  wechat: true,
  wechatrexchange: true,
  sendMyselfWechat: true,
  requireResume: true,
  inviteInterview: true,
  interviewConfirm: true,
  pass: true,
}
export const isKind = (type: unknown): type is Kind => typeof type === 'string' && Object.hasOwn(kinds, type)

export type Payload<K extends Kind = Kind> = { [Each in K]: { type: Each } & Kinds[Each] }[K]

/** A stored message of a conversation. */
export type StoredMessage<K extends Kind = Kind> = Payload<K> & {
  id: string
  from: string
  /** True if the signed-in user has sent it. */
  self: boolean
  text: string
  /** True while it is being sent; never stored. */
  isWaiting?: true
  /** While it is being sent: the time shown above it, if it will get a time marker. */
  markedAt?: number
}

/** Time shown above the following messages. */
export interface TimeMarker {
  type: 'time'
  id: string
  time: number
}
export type StoredEntry = StoredMessage | TimeMarker

/** Conversations by the other person's id, the newest message first. */
export type StoredLists = { [peer: string]: readonly StoredEntry[] }

/** Unread messages by peer, and unread notices by their own id. */
export type UnreadMap = { [id: string]: number }
