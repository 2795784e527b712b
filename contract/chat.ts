import type { PublisherOptions } from './jobhunt.ts'
import type { AnyPosition, PositionRecord } from './position.ts'
import type { AttachResumeEntry } from './resume.ts'
import type { Endpoint, ListQuery, ListReply, RecordMeta, UsageQuota } from './shapes.ts'
import type { ItTalentRecord } from './talent.ts'
import type { Identity, ServerUser } from './user.ts'

/** A resume that a seeker has sent to a recruiter in their chat. */
export interface ReceiveAttachRecord extends RecordMeta {
  postUser: string
  receiveUser: string
  attach: AttachResumeEntry[]
  /** "1": the service has recommended it. */
  resumeType?: string
  /** False: the recruiter's copy is outdated. */
  isReceiveAttach?: boolean
  /** Number of times the receiver has opened it. */
  downloadCount?: number
}

type CardQuery = ListQuery<
  AnyPosition & { personal: boolean /** Spelled so. */; bussiness: boolean; invalidTime: string }
>

/** Chat endpoints beside messages and sessions. */
export interface ChatApi {
  /** Includes the senders. */
  'GET /api/receiveAttach/list': Endpoint<
    ListQuery<ReceiveAttachRecord>,
    ListReply<
      ReceiveAttachRecord,
      { [kind: string]: { [id: string]: unknown }; user: { [id: string]: Partial<ServerUser> } }
    >
  >
  'POST /api/receiveAttach/add': Endpoint<{ data: Partial<ReceiveAttachRecord> }, unknown>
  /** Above 0 once a recruiter has published a position, or with `talent` an engineer: until then chats are limited. */
  'GET /api/itPosition/itPositionNumber': Endpoint<
    { condition: { boss: string; to: string; talent?: boolean } },
    number
  >
  /** Texts that a recruiter may still send today; `sendUpdate` uses one up. */
  'POST /api/userAccessLog/getSendNum': Endpoint<{ user: string; sendUpdate: boolean }, UsageQuota>
  /** Kinds of own positions that a recruiter may send as a card. */
  'GET /api/message/showButton': Endpoint<
    { condition: { user: string } },
    { showEmployeeButton: boolean; showArbeitButton: boolean; shwoItcaseButton: boolean }
  >
  /** Opens a conversation between a customer service account and the person. */
  'POST /api/message/addCustomService': Endpoint<{ data: { from: string; to: string } }, unknown>
  /** Open cases and talents of the partner (user…) and of the requesting recruiter (boss…). */
  'GET /api/itTalent/itTalentCaseQuery': Endpoint<
    { condition: { bossId: string; userId: string } },
    { userTalent: number; userPosition: number; bossTalent: number; bossPosition: number }
  >
  /** Own positions and talents to choose a card from; `name` matches a part of the name. */
  'GET /api/position/itCaseCardList': Endpoint<CardQuery, ListReply<PositionRecord, PublisherOptions>>
  'GET /api/itPosition/itPositionCardList': Endpoint<CardQuery, ListReply<PositionRecord, PublisherOptions>>
  'GET /api/itTalent/itTalentCardList': Endpoint<ListQuery<ItTalentRecord>, ListReply<ItTalentRecord, PublisherOptions>>
  /** True if the seeker has blocked the recruiter's company. */
  'GET /api/unlike/checkShieldComp': Endpoint<{ boss: string }, { shield: boolean }>
  /** Contact data of the customer service; `path` is the file id of its QR code. */
  'GET /api/customerService/get': Endpoint<
    { condition: { identity?: Identity; default: true } },
    Partial<{ _id: string; chat: string; path: string }>
  >
  'GET /api/help/add': Endpoint<{ data: { user: string; content: string; from: string } }, unknown>
}
