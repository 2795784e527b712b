import { observable } from 'mobx'
import type { TabPress } from '#/core/router/tabPress'
import * as badges from './badges'
import * as session from './session'
import * as start from './start'
import type { UserRecord } from './UserRecord'

/** State that the whole app shares. The operations live in the files beside this one, by what they are about. */
export class AppModel {
  /** The first scene of this launch; nothing is drawn before it is set. */
  @observable accessor kind: string | undefined
  /** Chat peers and notices with unread messages. */
  @observable accessor badge = 0
  /** Unread comments on and likes of the person's posts. */
  @observable accessor inforBadge = 0
  @observable accessor isPhone12Up = false
  @observable accessor isPhone14pro = false

  /** The next first-scene decision sends a seeker without a name to the IT profile form. */
  @observable accessor toItBasic = false

  user: UserRecord = { setting: {} }

  init = () => start.init(this)
  save = (record: Parameters<typeof session.save>[1]) => session.save(this, record)
  onPersonTabPress = (press: TabPress) => badges.onPersonTabPress(this, press)
  onCorpgroupTabPress = (press: TabPress) => badges.onCorpgroupTabPress(this, press)
}

export const appModel = new AppModel()
