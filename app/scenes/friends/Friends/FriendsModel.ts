import { observable } from 'mobx'
import { i, nav, statis } from '#/core/ServiceHub'

type Kind = 'friends' | 'information'

export interface FriendsParams {
  kind?: Kind
}

export class FriendsModel {
  @observable accessor tabKind: Kind

  constructor({ kind = 'friends' }: FriendsParams) {
    this.tabKind = kind
  }

  refresh = () => statis.setPageStart(i('人脉'))

  private show(kind: Kind) {
    this.tabKind = kind
    nav.note(this, { kind })
  }

  onFriendsPress = () => this.show('friends')
  /** Shows the posts. */
  onPositionPress = () => this.show('information')
}
