import type * as contract from '../../contract/index.ts'

/** The kinds of records that the app reads and writes. */
interface Resources {
  banner: contract.AdvertisementRecord
  category: contract.CategoryItem
  chanel: contract.ChanelRecord
  chinaCity: contract.ChinaCityRecord
  company: contract.CompanyRecord
  config: contract.ConfigRecord
  country: contract.CountryRecord
  delivery: contract.DeliveryRecord
  emoji: contract.EmojiRecord
  greet: contract.GreetRecord
  history: contract.SearchHistoryRecord
  hope: contract.HopeRecord
  inform: contract.InformRecord
  itTalent: contract.ItTalentRecord
  mark: contract.MarkRecord
  message: contract.ChatSession
  position: contract.AnyPosition
  positionGroup: contract.PositionGroupRecord
  positionMapping: contract.PositionMappingRecord
  pushDetail: contract.PushDetail
  receiveAttach: contract.ReceiveAttachRecord
  resume: contract.ResumeRecord
  tag: contract.TagRecord
  unlike: contract.UnlikeRecord
  user: contract.ServerUser
  version: contract.VersionRecord
}

/** What the service keeps for itself. */
interface Own {
  /** A session; its id is the hash of what the cookie holds. */
  session: { csrf: string; user?: string; deviceId?: string; pushId?: string; pushType?: string; seenAt: string }
  /** A person's secrets, under the person's id, apart from the record that others read. */
  secret: { password?: string; imToken: string }
  /** The last code sent to a phone number or mail address. */
  code: { code: string; until: number; used: boolean; guesses: number }
  /** A code shown in the app for an upload from a computer; its id is the code. */
  uploadCode: { user: string; until: number }
  /** A link sent to a mail address, by which its owner confirms it. */
  mailCheck: { user: string; mail: string }
  /**
   * How often a person did something on one day of which there is only so much, or whom they met; person, deed and day
   * are its id.
   */
  quota: { used: number; people: readonly string[] }
  /** How often something was done since then that is limited for each hour. */
  tries: { count: number; since: number }
  /** A notice to many; each of them has a record of its own that names it. */
  push: contract.PushRecord
  customerService: { chat: string; path: string; identity: contract.Identity }
  /** A position as the review last saw it, kept while its recruiter changes it; it has the position's id. */
  reviewedPosition: contract.AnyPosition
  /** A conversation as it would stand for somebody who has blocked the other one; both are its id. */
  blockedTalk: contract.ChatSession
  /** A company whose card a person has had before; person and company are its id. */
  formerCard: { user: string; company: string }
  /** A seeker whose online resume the service has recommended to a recruiter. */
  recommendedResume: { receiveUser: string; userId: string }
  /** A pop-up. */
  commercial: contract.BannerRecord
  moreService: contract.MoreServiceRecord
  webEntry: contract.WebEntryRecord
  /** A message that would have gone out. It is `from` the person, or for a guest from the address, whose doing it is. */
  sent: {
    from: string
    by: 'sms' | 'mail' | 'push'
    to: string
    title?: string
    text: string
    code?: string
    silent?: true
  }
  file: { owner?: string; auth: 'public' | 'private'; readers: string[]; name: string; type: string; size: number }
  /** A picture that was drawn for sharing; its id is the hash of what it shows. */
  drawing: { svg: string }
  /** What the app tells of its own doings; the oldest goes when there is too much of a sort. */
  log: { about: string; user?: string; data: unknown }
  look: { about: 'position' | 'candidate'; what: string; type: string; user: string; times: number }
  /** What a person has written to the help desk. */
  letter: { user: string; content: string; from: string }
  /** A chat message; its id is the one that its sender gave it. */
  chat: Omit<contract.WireMessage, 'idClient'> & {
    /** The receiver had blocked the sender: it stands in the conversation and is never announced. */
    isUnheard?: true
  }
  friend: contract.FriendRequest
  /** Who follows whom. */
  care: contract.CareRelation
  post: { user: string; content: string; images: string[] }
  /** On a post, or `under` a comment of it. `to` is the person who hears of it. */
  comment: { user: string; post: string; text: string; under?: string; answers?: string; to: string; unread?: boolean }
  /** Of a post, of a comment, or of a `reply` under the comment. */
  like: { user: string; post: string; comment?: string; reply?: string; to: string; unread?: boolean }
  /** Up to which time a device has its account's messages; `ahead` tells of which conversations it has more than that. */
  chatDevice: { account: string; got: number; ahead?: { [peer: string]: number } }
}

export type Kinds = Resources & Own
export type Kind = keyof Kinds
export type Resource = keyof Resources
