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
  /** False: what the recruiter knew of it no longer holds. */
  isReceiveAttach?: boolean
  /** How often the receiver has opened it. */
  downloadCount?: number
}

type CardQuery = ListQuery<
  AnyPosition & { personal: boolean /** Spelled so. */; bussiness: boolean; invalidTime: string }
>

/** What the chats ask beside their messages and sessions. */
export interface ChatApi {
  /** With those who sent them. */
  'GET /api/receiveAttach/list': Endpoint<
    ListQuery<ReceiveAttachRecord>,
    ListReply<
      ReceiveAttachRecord,
      { [kind: string]: { [id: string]: unknown }; user: { [id: string]: Partial<ServerUser> } }
    >
  >
  'POST /api/receiveAttach/add': Endpoint<{ data: Partial<ReceiveAttachRecord> }, unknown>
  /** How many positions or talents a recruiter has published: without one, a recruiter can do little in a chat. */
  'GET /api/itPosition/itPositionNumber': Endpoint<
    { condition: { boss: string; to: string; talent?: boolean } },
    number
  >
  /** How many texts a recruiter may still send today; `sendUpdate` counts one. */
  'POST /api/userAccessLog/getSendNum': Endpoint<{ user: string; sendUpdate: boolean }, UsageQuota>
  /** Which kinds of own positions a recruiter may send as a card. */
  'GET /api/message/showButton': Endpoint<
    { condition: { user: string } },
    { showEmployeeButton: boolean; showArbeitButton: boolean; shwoItcaseButton: boolean }
  >
  /** Begins a conversation of an account of the customer service with the person. */
  'POST /api/message/addCustomService': Endpoint<{ data: { from: string; to: string } }, unknown>
  /** What is published and open, of the partner (user…) and of the recruiter who asks (boss…). */
  'GET /api/itTalent/itTalentCaseQuery': Endpoint<
    { condition: { bossId: string; userId: string } },
    { userTalent: number; userPosition: number; bossTalent: number; bossPosition: number }
  >
  /** Own positions and talents to choose a card from; `name` finds a part of the name. */
  'GET /api/position/itCaseCardList': Endpoint<CardQuery, ListReply<PositionRecord, PublisherOptions>>
  'GET /api/itPosition/itPositionCardList': Endpoint<CardQuery, ListReply<PositionRecord, PublisherOptions>>
  'GET /api/itTalent/itTalentCardList': Endpoint<ListQuery<ItTalentRecord>, ListReply<ItTalentRecord, PublisherOptions>>
  /** Whether the seeker has blocked the recruiter's company. */
  'GET /api/unlike/checkShieldComp': Endpoint<{ boss: string }, { shield: boolean }>
  /** How to reach the people of the customer service; `path` is the file id of their code. */
  'GET /api/customerService/get': Endpoint<
    { condition: { identity?: Identity; default: true } },
    Partial<{ _id: string; chat: string; path: string }>
  >
  'GET /api/help/add': Endpoint<{ data: { user: string; content: string; from: string } }, unknown>
}
