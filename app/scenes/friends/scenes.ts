import type { Scene, SceneTable } from '#/core/router/scene'
import type { AddFriendParams } from './AddFriend/AddFriendModel'
import type { FriendDetailParams } from './FriendDetail/FriendDetailModel'
import { fetchFriend } from './FriendDetail/fetchFriend'
import type { FriendsParams } from './Friends/FriendsModel'
import type { InformationsListParams } from './InformationsList/InformationsListModel'
import type { MarkedAndFansParams } from './MarkedAndFans/MarkedAndFansModel'
import type { RemarkParams } from './Remark/RemarkModel'
import type { FriendAnswer } from './shared/friendship'

/** The seekers' network: posts, friends and followers. */
export interface FriendsScenes {
  personFriends: Scene<FriendsParams>
  friendsApplication: Scene
  myApplication: Scene
  markedAndFans: Scene<MarkedAndFansParams>
  friendDetail: Scene<FriendDetailParams>
  addFriend: Scene<AddFriendParams, FriendAnswer>
  remark: Scene<RemarkParams, { remark: string }>
  myFriends: Scene
  /** Resolves with a result if the post was deleted. */
  informationDetail: Scene<{ id: string }, { isDeleted: true }>
  informationsList: Scene<InformationsListParams>
  /** Resolves with a result if a post was published. */
  publishInformation: Scene<object, { isPublished: true }>
  myComment: Scene
  myThumbUp: Scene
  commentDetail: Scene<{ id: string }>
}

export const friendsScenes: SceneTable<FriendsScenes> = {
  personFriends: { load: async () => (await import('./Friends/Friends')).Friends },
  friendsApplication: {
    load: async () => (await import('./FriendsApplication/FriendsApplication')).FriendsApplication,
  },
  myApplication: { load: async () => (await import('./FriendsApplication/FriendsApplication')).MyApplication },
  markedAndFans: { load: async () => (await import('./MarkedAndFans/MarkedAndFans')).MarkedAndFans },
  friendDetail: {
    load: async () => (await import('./FriendDetail/FriendDetail')).FriendDetail,
    ahead: ({ id }) => fetchFriend.ahead(id),
  },
  addFriend: { load: async () => (await import('./AddFriend/AddFriend')).AddFriend },
  remark: { load: async () => (await import('./Remark/Remark')).Remark },
  myFriends: { load: async () => (await import('./MyFriends/MyFriends')).MyFriends },
  informationDetail: { load: async () => (await import('./InformationDetail/InformationDetail')).InformationDetail },
  informationsList: { load: async () => (await import('./InformationsList/InformationsList')).InformationsList },
  publishInformation: {
    load: async () => (await import('./PublishInformation/PublishInformation')).PublishInformation,
  },
  myComment: { load: async () => (await import('./MyComment/MyComment')).MyComment },
  myThumbUp: { load: async () => (await import('./MyThumbUp/MyThumbUp')).MyThumbUp },
  commentDetail: { load: async () => (await import('./CommentDetail/CommentDetail')).CommentDetail },
}
