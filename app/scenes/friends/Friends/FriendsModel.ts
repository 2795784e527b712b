import { observable } from 'mobx'
import { i, statis } from '#/core/ServiceHub'

export class FriendsModel {
  @observable accessor tabKind: 'friends' | 'information' = 'friends'

  refresh = () => statis.setPageStart(i('人脉'))

  onFriendsPress = () => {
    this.tabKind = 'friends'
  }
  /** To the posts. */
  onPositionPress = () => {
    this.tabKind = 'information'
  }
}
