import { router } from '#/core/router/router'
import type { Params } from '#/core/router/scenes'
import { emitter, nav, net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'

export interface Topic {
  /** Id of the chat partner. */
  to: string
  /** Field of the session for topics of this kind. */
  field: 'positions' | 'itTalents'
  /** Ids that the session already contains. */
  known: readonly string[]
  id: string
}

/** Adds a topic to the session of two people; resolves with all of its topics. */
export const recordTopic = async ({ to, field, known, id }: Topic, path: 'add' | 'update' = 'add') => {
  const ids = [...new Set([...known, id])]
  const pair = { from: appModel.user._id, to }
  await net.post(`/api/message/${path}`, { data: { ...pair, [field]: ids }, condition: pair })
  return ids
}

const reload = {
  chat: 'reloadChatDetail',
  talentChat: 'reloadTalentChat',
  friendChat: 'reloadFriendChat',
} as const
type Entrance = { [Scene in keyof typeof reload]: [scene: Scene, params: Params<Scene>] }[keyof typeof reload]

/** Opens a chat. If it is already on the stack, goes back to it and passes the new params on. */
export const openChat = (...[scene, params]: Entrance) => {
  if (!router.isOnStack(scene)) return void nav.goLoosely(scene, params)
  emitter.emit(reload[scene], params)
  router.backTo(scene)
}
