import { router } from '#/core/router/router'
import type { Params } from '#/core/router/scenes'
import { emitter, nav, net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'

export interface Topic {
  /** The other person. */
  to: string
  /** What the two talk about, by its kind. */
  field: 'positions' | 'itTalents'
  /** The ids that their session holds already. */
  known: readonly string[]
  id: string
}

/** Writes into the session of two people what their chat is about, and answers all that it now holds. */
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

/** Goes into a chat: back to the one on the stack, which takes up what it is given, or into a new one. */
export const openChat = (...[scene, params]: Entrance) => {
  if (!router.isOnStack(scene)) return void nav.goLoosely(scene, params)
  emitter.emit(reload[scene], params)
  router.backTo(scene)
}
