import { reaction } from 'mobx'
import { useEffect } from 'react'
import type { Peer } from '#/components/ChatMessage/messageView'
import { i } from '#/core/ServiceHub'
import type { StoredEntry, StoredMessage } from '#/core/storage/records/messages'
import { announce } from '#/platform/announce'

/** Of some kinds the text is an id, or says too little by itself. */
const inWords = (message: StoredMessage) => {
  switch (message.type) {
    case 'image':
      return i('[图片]')
    case 'card':
    case 'talentCard':
      return message.name
    case 'wechat':
      return i(message.action === 'deny' ? '拒绝告知微信' : '同意告知微信')
    case 'inviteInterview':
      return i('向您发出面试邀请')
    default:
      return message.text
  }
}

/** Whoever listens hears what the other one answers while the chat is open. */
export const useAnswersSaid = (model: Peer & { readonly items: readonly StoredEntry[] }) =>
  useEffect(
    () =>
      reaction(
        () => model.items,
        (items, [newest]) => {
          // What the device or the service knew already comes in one go, into an empty list.
          const known = items.findIndex(({ id }) => id === newest?.id)
          for (const entry of items.slice(0, Math.max(known, 0)).reverse()) {
            if (entry.type !== 'time' && !entry.self) announce(`${model.remark || model.name || ''}：${inWords(entry)}`)
          }
        },
      ),
    [model],
  )
