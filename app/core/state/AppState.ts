import { observable } from 'mobx'
import type { OfferedPosition, OfferedResume } from '#/core/behavior/recommendation'
import type { PageRequest } from '#/core/nav/PageRequest'
import type { Subscription } from '#/platform/channel'
import type { JobKind } from '#contract'
import type { UserRecord } from './UserRecord'

/** What the whole app knows at the moment: the person, what is counted and what is due. It can do nothing by itself. */
class AppState {
  /** The first scene of this launch; nothing is drawn before it is set. */
  @observable accessor kind: string | undefined
  /** Chat peers and notices with unread messages. */
  @observable accessor badge = 0
  /** Unread comments on and likes of the person's posts. */
  @observable accessor inforBadge = 0
  /** Parts of `badge`: chats with friends, notices, and chats with recruiters or seekers. */
  @observable accessor friendUnread = 0
  @observable accessor pushUnread = 0
  @observable accessor chatUnread = 0
  /** Parts of `inforBadge`. */
  commentUnRead = 0
  thumbUpUnRead = 0
  /** "init" until the advertisement of that tab has been closed or followed in this launch, then "hide". */
  @observable accessor showHomepageC: 'init' | 'hide' = 'init'
  @observable accessor showRecruit: 'init' | 'hide' = 'init'
  @observable accessor showHomepageB: 'init' | 'hide' = 'init'
  /** Notices that are due once in this launch. */
  @observable accessor showRemind: { FraudPrevention?: boolean; ITCaseForWeb?: boolean } = {}
  /** This is the newest published version. */
  @observable accessor isNewVersion = false
  @observable accessor isPhone12Up = false
  @observable accessor isPhone14pro = false

  /** The next first-scene decision sends a seeker without a name to the IT profile form. */
  @observable accessor toItBasic = false
  /** A web page has sent a guest to sign in; the next first-scene decision goes on with `webviewToPage`. */
  @observable accessor webview = false
  /** What a web page has asked of the app last. */
  webviewToPage?: PageRequest

  /** A signed-in seeker's profile is being checked, or was found to lack something. */
  isPerfect = false

  /** The kind of work for which a recruiter finds people at present, as far as the first-scene decision knows. */
  recruiting?: JobKind

  /** Positions that wait for the delivery pop-up. */
  @observable accessor recommandData: OfferedPosition[] = []
  /** Some of them are IT cases that the seeker cannot take up yet. */
  @observable accessor isRecommendITCase = false
  /** The seeker's attachment resumes, to go out with a delivery. */
  @observable accessor userAttachResumeFile: OfferedResume[] = []

  user: UserRecord = { setting: {} }
  /** What `user.reviewResult` denies: screens that are open hear of it. */
  @observable accessor isResumeRefused = false

  /** The last position fix; empty without one. */
  latitude: number | '' = ''
  longitude: number | '' = ''
  /** What became of the app's question about the position in this launch; empty while it has not been asked. */
  ApplocationKey: '' | boolean | 'granted' = ''

  /** What is heard of the phone's host. */
  noticeListener?: Subscription
  shareFileListener?: Subscription
  browserOpenListener?: Subscription
}

export const state = new AppState()
