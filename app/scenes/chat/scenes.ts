import type { JobInWords, OfferedItCase } from '#/core/im/cards'
import type { Scene, SceneTable } from '#/core/router/scene'
import type { TalentCard } from '#/core/storage/records/messages'
import type { CaseCardListParams } from './CaseCardList/CaseCardListModel'
import type { ChatSettingParams } from './ChatSetting/ChatSettingModel'
import type { RemarkSettingParams } from './RemarkSetting/RemarkSettingModel'
import type { CardPickerParams } from './shared/CardPicker'

/** The other person, as the opener of a chat knows them. */
export interface ChatPeer {
  _id: string
  name?: string
  /** The user's private name for them. */
  remark?: string
  /** Job title. */
  position?: string
  company?: string
  /** File id of the picture. */
  avatar?: string
  /** True if their account has been deleted. */
  userLogout?: boolean
  /** True for a chat between friends, which requires that they are still friends. */
  isFriend?: boolean
}

/** Params of a chat; an open one receives them if it continues with something else. */
export interface ChatParams {
  user: ChatPeer
  /** Topic of the chat: its card is sent. */
  position?: JobInWords | OfferedItCase
  mod?: 'jobhunt' | 'itcase' | 'recruit'
  /** True if it was opened from a detail page. */
  toPage?: boolean
  param?: { sendresume?: boolean; isInitRequestMsg?: boolean }
}

export interface TalentChatParams {
  user: ChatPeer
  /** Kind of card to send. */
  mod?: 'itcase' | 'itTalent'
  position?: OfferedItCase
  /** `id` is the company's own reference number, `nationality` a country's id. */
  itTalent?: TalentCard & { id?: string }
  toPage?: boolean
}

export interface FriendChatParams {
  /** "agree": the user has just accepted their friend request. */
  user: ChatPeer & { mod?: 'agree' | '' }
}

export interface ServiceChatParams {
  customerService: readonly { id: string; avatar: string }[]
}

/** The message tab, all kinds of chats, and their sub-pages. */
export interface ChatScenes {
  personMessage: Scene
  chat: Scene<ChatParams>
  serviceChat: Scene<ServiceChatParams>
  talentChat: Scene<TalentChatParams>
  friendChat: Scene<FriendChatParams>
  caseCardList: Scene<CaseCardListParams>
  talentCardList: Scene<CardPickerParams>
  /** Resolves without a remark if it could not be read. */
  chatSetting: Scene<ChatSettingParams, { remark?: string }>
  remarkSetting: Scene<RemarkSettingParams>
  corpMessage: Scene
}

export const chatScenes: SceneTable<ChatScenes> = {
  personMessage: { load: async () => (await import('./Chats/Chats')).Chats },
  chat: { load: async () => (await import('./Chat/Chat')).Chat },
  serviceChat: { load: async () => (await import('./ServiceChat/ServiceChat')).ServiceChat },
  talentChat: { language: 'ja', load: async () => (await import('./TalentChat/TalentChat')).TalentChat },
  friendChat: { load: async () => (await import('./FriendChat/FriendChat')).FriendChat },
  caseCardList: { load: async () => (await import('./CaseCardList/CaseCardList')).CaseCardList },
  talentCardList: { load: async () => (await import('./TalentCardList/TalentCardList')).TalentCardList },
  chatSetting: { language: 'ja', load: async () => (await import('./ChatSetting/ChatSetting')).ChatSetting },
  remarkSetting: { language: 'ja', load: async () => (await import('./RemarkSetting/RemarkSetting')).RemarkSetting },
  corpMessage: { load: async () => (await import('./Chats/Chats')).Chats },
}
