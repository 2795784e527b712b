import type {
  AnyPosition,
  CategoryItem,
  ChanelRecord,
  ChatSession,
  ChinaCityRecord,
  CompanyRecord,
  CountryRecord,
  EmojiRecord,
  HopeRecord,
  ItTalentRecord,
  PositionMappingRecord,
  PushDetail,
  ResumeRecord,
  ServerUser,
  TagRecord,
  VersionRecord,
  WireMessage,
} from '../contract/index.ts'

/** The kinds of records that the app reads and writes. */
export interface Resources {
  category: CategoryItem
  chanel: ChanelRecord
  chinaCity: ChinaCityRecord
  company: CompanyRecord
  country: CountryRecord
  emoji: EmojiRecord
  hope: HopeRecord
  itTalent: ItTalentRecord
  message: ChatSession
  position: AnyPosition
  positionMapping: PositionMappingRecord
  pushDetail: PushDetail
  resume: ResumeRecord
  tag: TagRecord
  user: ServerUser
  version: VersionRecord
}

/** What the service keeps for itself. */
interface Own {
  /** A session; its id is the hash of what the cookie holds. */
  session: { csrf: string; user?: string; deviceId?: string; pushId?: string; pushType?: string; seenAt: string }
  /** A person's secrets, under the person's id, apart from the record that others read. */
  secret: { password?: string; imToken: string }
  /** The last code sent to a phone number or mail address. */
  code: { code: string; until: number; used: boolean }
  /** A code shown in the app for an upload from a computer; its id is the code. */
  uploadCode: { user: string; until: number }
  /** A link sent to a mail address, by which its owner confirms it. */
  mailCheck: { user: string; mail: string }
  /** Wrong tries to get into an account. */
  tries: { count: number; since: number }
  /** A message that would have gone out. */
  sent: { by: 'sms' | 'mail' | 'push'; to: string; title?: string; text: string; code?: string }
  file: { owner?: string; auth: 'public' | 'private'; readers: string[]; name: string; type: string; size: number }
  log: { about: string; user?: string; data: unknown }
  /** A chat message; its id is the one that its sender gave it. */
  chat: Omit<WireMessage, 'idClient'>
  /** Up to which time a device has its account's messages. */
  chatDevice: { account: string; got: number }
}

export type Kinds = Resources & Own
export type Kind = keyof Kinds
export type Resource = keyof Resources
