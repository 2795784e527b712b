import type { PendingScene, SceneTable } from '#/core/router/scene'

export interface FriendsScenes {
  personFriends: PendingScene
  friendsApplication: PendingScene
  myApplication: PendingScene
  markedAndFans: PendingScene
  friendDetail: PendingScene
  addFriend: PendingScene
  remark: PendingScene
  myFriends: PendingScene
  informationDetail: PendingScene
  informationsList: PendingScene
  publishInformation: PendingScene
  myComment: PendingScene
  myThumbUp: PendingScene
  commentDetail: PendingScene
}

export const friendsScenes: SceneTable<FriendsScenes> = {
  personFriends: {},
  friendsApplication: {},
  myApplication: {},
  markedAndFans: {},
  friendDetail: {},
  addFriend: {},
  remark: {},
  myFriends: {},
  informationDetail: {},
  informationsList: {},
  publishInformation: {},
  myComment: {},
  myThumbUp: {},
  commentDetail: {},
}
