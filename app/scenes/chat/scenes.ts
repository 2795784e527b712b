import type { PendingScene, SceneTable } from '#/core/router/scene'

export interface ChatScenes {
  personMessage: PendingScene
  chat: PendingScene
  serviceChat: PendingScene
  talentChat: PendingScene
  friendChat: PendingScene
  caseCardList: PendingScene
  talentCardList: PendingScene
  chatSetting: PendingScene
  remarkSetting: PendingScene
  corpMessage: PendingScene
}

export const chatScenes: SceneTable<ChatScenes> = {
  personMessage: {},
  chat: {},
  serviceChat: {},
  talentChat: {},
  friendChat: {},
  caseCardList: {},
  talentCardList: {},
  chatSetting: {},
  remarkSetting: {},
  corpMessage: {},
}
