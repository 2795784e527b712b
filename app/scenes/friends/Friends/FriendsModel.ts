import { observable } from 'mobx'
import { i, nav, statis } from '#/core/ServiceHub'

export interface FriendsParams {
  kind?: 'friends' | 'information'
}

export class FriendsModel {
  @observable accessor tabKind: 'friends' | 'information'

  constructor({ kind = 'friends' }: FriendsParams) {
    this.tabKind = kind
  }

  refresh = () => statis.setPageStart(i('人脉'))

  private show(kind: 'friends' | 'information') {
    this.tabKind = kind
    nav.note(this, { kind })
  }

  onFriendsPress = () => this.show('friends')
  /** To the posts. */
  onPositionPress = () => this.show('information')
}
