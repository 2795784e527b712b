import { type AvatarQuestion, DefaultAvatar } from '#/components/DefaultAvatar/DefaultAvatar'
import { ActionSheet } from '#/core/feedback/ActionSheet'
import { i } from '#/core/ServiceHub'
import { fromAlbum } from './fromAlbum'
import type { Choice } from './SinglePhotoModel'

/** Picks a portrait: from the album, or one of the built-in avatars. */
export const choosePhoto = async (
  avatars: AvatarQuestion = {},
  words: readonly [album: string, avatars: string, no: string] = ['从相册中选择', '默认头像', '取消'],
): Promise<Choice> => {
  const choice = await ActionSheet.ask(words.map(i))
  if (choice === 0) return fromAlbum()
  return choice === 1 ? DefaultAvatar.ask(avatars) : undefined
}
