import { type AvatarQuestion, DefaultAvatar } from '#/components/DefaultAvatar/DefaultAvatar'
import { ActionSheet } from '#/core/feedback/ActionSheet'
import { error, helper, i, net } from '#/core/ServiceHub'

const upload = async () => {
  try {
    const image = await helper.avatarPermissions()
    if (!image) return undefined
    const { name } = await net.upload(image.path, { type: image.mime })
    return name
  } catch (failure) {
    await error.perform(failure)
    return undefined
  }
}

/** A photo of the person: from their album, or one of the built-in avatars. Its file id; nothing when none was chosen. */
export const choosePhoto = async (
  avatars: AvatarQuestion = {},
  words: readonly [album: string, avatars: string, no: string] = ['从相册中选择', '默认头像', '取消'],
) => {
  const choice = await ActionSheet.ask(words.map(i))
  if (choice === 0) return upload()
  return choice === 1 ? DefaultAvatar.ask(avatars) : undefined
}
