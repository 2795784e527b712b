import type { Method, PathOf } from '#contract'

/** GET requests that change something: a second code or message would be sent. */
const changes: readonly string[] = [
  '/api/account/logout',
  '/api/account/send',
  '/api/help/add',
  '/api/user/clearPushId',
  '/api/wechat/bind',
  '/api/wechat/unbind',
] satisfies PathOf<'GET'>[]

/** POST requests that only read. Counters of uses are missing, as they may also consume one. */
const reads: readonly string[] = [
  '/api/company/itListFromSearchResume',
  '/api/company/listFromSearchResume',
  '/api/friends/userListData',
  '/api/information/informationList',
  '/api/itPosition/image',
  '/api/itTalent/image',
  '/api/itTalent/recommend',
  '/api/message/count',
  '/api/position/arbeitRecommend',
  '/api/position/itListFromSearchResume',
  '/api/position/list',
  '/api/position/listFromSearchResume',
  '/api/position/markedPositions',
  '/api/position/recommend',
  '/api/position/recommendPosition',
  '/api/tag/getKeyword',
  '/api/tag/list',
  '/api/user/arbeitRecommend',
  '/api/user/detail',
  '/api/user/getActiveTime',
  '/api/user/getReceiveAttach',
  '/api/user/getReceivePlatformResume',
  '/api/user/getReviewUserStatus',
  '/api/user/itRecommend',
  '/api/user/recommend',
] satisfies PathOf<'POST'>[]

/** True for requests that only read: these may be sent again when their reply was lost. */
export const isRepeatable = (method: Method, path: string) =>
  method === 'GET' ? !changes.includes(path) : method === 'POST' && reads.includes(path)
