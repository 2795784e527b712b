import type { JobInWords, OfferedItCase } from '#/core/im/cards'
import type { Scene, SceneTable } from '#/core/router/scene'
import type { TalentCard } from '#/core/storage/records/messages'
import type { CaseCardListParams } from './CaseCardList/CaseCardListModel'
import type { ChatSettingParams } from './ChatSetting/ChatSettingModel'
import type { RemarkSettingParams } from './RemarkSetting/RemarkSettingModel'
import type { CardPickerParams } from './shared/CardPicker'

/** The other person, as whoever opens a chat knows them. */
export interface ChatPeer {
  _id: string
  name?: string
  /** The person's own name for them. */
  remark?: string
  /** Title. */
  position?: string
  company?: string
  /** File id of the picture. */
  avatar?: string
  /** Their account is gone. */
  userLogout?: boolean
  /** The two have met as friends, and write to each other as long as they are. */
  isFriend?: boolean
}

/** Also what an open chat hears when it is to go on with something else. */
export interface ChatParams {
  user: ChatPeer
  /** What the chat is opened about: its card goes out. */
  position?: JobInWords | OfferedItCase
  mod?: 'jobhunt' | 'itcase' | 'recruit'
  /** Opened from a detail. */
  toPage?: boolean
  param?: { sendresume?: boolean; isInitRequestMsg?: boolean }
}

export interface TalentChatParams {
  user: ChatPeer
  /** Which of the two cards goes out. */
  mod?: 'itcase' | 'itTalent'
  position?: OfferedItCase
  /** Its `id` is the company's own number, its `nationality` a country's id. */
  itTalent?: TalentCard & { id?: string }
  toPage?: boolean
}

export interface FriendChatParams {
  /** "agree": their wish to be friends was just granted. */
  user: ChatPeer & { mod?: 'agree' | '' }
}

export interface ServiceChatParams {
  /** The accounts of the customer service. */
  customerService: readonly { id: string; avatar: string }[]
}

/** The tab of messages, and each kind of chat with what belongs to it. */
export interface ChatScenes {
  personMessage: Scene
  chat: Scene<ChatParams>
  serviceChat: Scene<ServiceChatParams>
  talentChat: Scene<TalentChatParams>
  friendChat: Scene<FriendChatParams>
  caseCardList: Scene<CaseCardListParams>
  talentCardList: Scene<CardPickerParams>
  /** Answers no remark where it could not be read. */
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
