import { error, nav, net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import type { FriendRequest } from '#contract'
import type { Facts } from './facts'

/** How a person stands to another one: nobody has asked, one of them has, was refused, or they are friends. */
export type FriendStatus = '' | 'notFriend' | 'myApply' | 'friendApply' | 'myIgnore' | 'friendIgnore' | 'agree'

const ofMine = { apply: 'myApply', ignore: 'friendIgnore', agree: 'agree' } as const
const ofTheirs = { apply: 'friendApply', ignore: 'myIgnore', agree: 'agree' } as const

export const friendStatus = ({ _id, applyUser, status }: Partial<FriendRequest>): FriendStatus => {
  if (!_id) return 'notFriend'
  return (status && (applyUser === appModel.user._id ? ofMine : ofTheirs)[status]) || ''
}

/** Whom the request form is for, in words. */
export interface Asked extends Facts {
  friendId: string
  name?: string
  sex?: string
  avatar?: string
  /** Where the person was found. */
  filterKind: string
}
export interface FriendAnswer {
  friendStatus: 'myApply' | 'agree' | ''
  /** With "agree": who had asked. */
  applyUser?: string
}

/** The pair's request, whoever of the two has made it. */
export const requestWith = (peer: string) =>
  net.get('/api/friend/get', { condition: { applyUser: appModel.user._id, user: peer } }, false)

/** Asks somebody to be friends, by the form; whom the person had refused once becomes a friend at once. */
export const befriend = async (data: Asked): Promise<FriendAnswer | undefined> => {
  try {
    const { _id: id, applyUser, status } = await requestWith(data.friendId)
    if (!id || applyUser !== data.friendId || status !== 'ignore') return nav.go('addFriend', { data })
    await net.put('/api/friend/update', { id, data: { status: 'agree' } })
    return { friendStatus: 'agree', applyUser }
  } catch (failure) {
    await error.perform(failure)
    return undefined
  }
}
