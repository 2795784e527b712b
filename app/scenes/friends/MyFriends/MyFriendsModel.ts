import { observable, observableRef } from 'mobx'
import { Arrival } from '#/components/DetailFrame/Arrival'
import { error, nav, net } from '#/core/ServiceHub'
import type { ScreenModel } from '#/core/screen/screen'
import type { FriendEntry, FriendSection } from '#contract'

/** A line of the list: a letter, or a friend under it. */
export type FriendLine = string | FriendEntry

export class MyFriendsModel implements ScreenModel {
  readonly arrival = new Arrival()
  @observableRef accessor data: readonly FriendSection[] = []
  @observableRef accessor letter: readonly string[] = []
  @observable accessor applyCount = 0
  @observable accessor care = 0
  @observable accessor fans = 0
  @observable accessor friendCount = 0
  @observable accessor searchName = ''
  readonly events = { reloadMyFriends: () => void this.load() }

  get items(): readonly FriendLine[] {
    return this.data.flatMap(({ title, data }) => [title, ...data])
  }

  open() {
    void this.load()
  }

  seenAgain() {
    void this.load()
  }

  load = () =>
    this.arrival.of(async () => {
      const { searchName: name } = this
      const { items, ...rest } = await net.get('/api/friends/myFriends', { condition: { name } }, false)
      // A later search has its own answer.
      if (name === this.searchName || !this.arrival.isThere) Object.assign(this, { data: items, ...rest })
    })

  onSearchText = (text: string) => {
    this.searchName = text
  }
  onClear = () => {
    this.searchName = ''
    void this.load()
  }

  onApplicationPress = () => void nav.go('friendsApplication')
  onMyApplicationPress = () => void nav.go('myApplication')
  onCarePress = () => void nav.go('markedAndFans', { care: this.care, fans: this.fans })
  onFriendPress = (id: string) => void nav.go('friendDetail', { id })

  onRemovePress = async (id: string) => {
    try {
      await net.remove('/api/friend/remove', { id })
      await this.load()
    } catch (failure) {
      await error.perform(failure)
    }
  }
}
