import { observable } from 'mobx'
import type { TabPress } from '#/core/router/tabPress'
import type { PageRequest } from '#/core/signin/PageRequest'
import type { Subscription } from '#/platform/channel'
import { host } from '#/platform/host'
import type { RecommendedPosition, RecommendReply } from '#contract'
import * as badges from './badges'
import * as firstScene from './firstScene'
import * as hostEvents from './hostEvents'
import * as jobHunt from './jobHunt'
import * as location from './location'
import * as recommendation from './recommendation'
import * as resumeReview from './resumeReview'
import * as session from './session'
import * as start from './start'
import * as systemLog from './systemLog'
import type { UserRecord } from './UserRecord'

/** State that the whole app shares. The operations live in the files beside this one, by what they are about. */
export class AppModel {
  /** The first scene of this launch; nothing is drawn before it is set. */
  @observable accessor kind: string | undefined
  /** Chat peers and notices with unread messages. */
  @observable accessor badge = 0
  /** Unread comments on and likes of the person's posts. */
  @observable accessor inforBadge = 0
  /** Parts of `badge`: chats with friends, notices, and chats with recruiters or seekers. */
  friendUnread = 0
  pushUnread = 0
  chatUnread = 0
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

  /** Positions that wait for the delivery pop-up. */
  @observable accessor recommandData: recommendation.OfferedPosition[] = []
  /** Some of them are IT cases that the seeker cannot take up yet. */
  @observable accessor isRecommendITCase = false
  /** The seeker's attachment resumes, to go out with a delivery. */
  @observable accessor userAttachResumeFile: recommendation.OfferedResume[] = []

  user: UserRecord = { setting: {} }

  /** The last position fix; empty without one. */
  latitude: number | '' = ''
  longitude: number | '' = ''
  /** What became of the app's question about the position in this launch; empty while it has not been asked. */
  ApplocationKey: '' | boolean | 'granted' = ''

  /** What is heard of the phone's host. */
  noticeListener?: Subscription
  shareFileListener?: Subscription
  browserOpenListener?: Subscription

  init = () => start.init(this)
  checkVersion = () => start.checkVersion(this)
  checkBasicInfo = () => firstScene.checkBasicInfo(this)
  checkEmployeeBasicInfo = () => jobHunt.checkEmployeeBasicInfo(this)
  collectCoverage = () => hostEvents.collectCoverage()
  addNoticeListener = () => hostEvents.addNoticeListener(this)
  removeNoticeListener = () => hostEvents.removeNoticeListener(this)
  syncUnread = () => badges.syncUnread(this)
  getBadge = () => badges.getBadge(this)
  initBadge = () => badges.initBadge(this)
  initInforBadge = () => badges.initInforBadge(this)
  recountFriends = () => badges.recountFriends(this)
  clearChat = () => badges.clearChat(this)
  frontReady = () => host.ready()
  initPosition = () => location.initPosition(this)
  checkUserReviewStatus = () => resumeReview.checkUserReviewStatus(this)
  updateRecommandData = (list?: RecommendedPosition[], resume?: RecommendReply['resume']) =>
    recommendation.updateRecommandData(this, list, resume)
  updateIsPerfect = (isPerfect: boolean) => {
    this.isPerfect = isPerfect
  }
  addSystemLog = (failure?: systemLog.RenderFailure) => void systemLog.addSystemLog(this, failure)
  save = (record: session.SessionRecord) => session.save(this, record)
  load = () => session.load()
  clear = () => session.clear()
  clearUser = () => session.clearUser(this)
  clearFilter = () => session.clearFilter()
  imToken = () => session.imToken()
  forgetImToken = () => session.forgetImToken()
  onPersonTabPress = (press: TabPress) => badges.onPersonTabPress(this, press)
  onCorpgroupTabPress = (press: TabPress) => badges.onCorpgroupTabPress(this, press)
}

export const appModel = new AppModel()
