import type { Prerequisite } from '#/core/nav/prerequisites'
import { i, nav, net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { ask } from '#/core/tool'

/** Prerequisite for full-time positions: a job wish. */
const hope: Prerequisite = {
  async isMet() {
    const { _id: user, isHopeComplete } = appModel.user
    return isHopeComplete || (await net.get('/api/hope/get', { condition: { user } })).user === user
  },
  offer: () => ask(i('请先完善求职期望后再进行此操作')),
  async open() {
    if (await nav.go('position', { mod: 'positionDetail' })) appModel.user.isHopeComplete = true
  },
}

/** Prerequisite for hourly positions: a subscribed line or station. */
const chanel: Prerequisite = {
  async isMet() {
    const { _id: user, isChanelComplete } = appModel.user
    return isChanelComplete || (await net.get('/api/chanel/get', { condition: { user } })).user === user
  },
  offer: () => ask(i('请先完善订阅位置后再进行此操作')),
  async open() {
    const data = { title: '订阅位置', mod: 'positionDetail', station: [], line: [] } as const
    if (await nav.go('areaAndTram', { data })) appModel.user.isChanelComplete = true
  },
}

export const wishFor = (type?: string) => (type === '0' ? hope : chanel)

/** Prerequisite for contacting recruiters: a resume that has passed its review. */
export const reviewedResume: Prerequisite = {
  isMet: () =>
    appModel.user.setting?.identity !== 'jobhunt' ||
    appModel.user.reviewResult !== false ||
    appModel.checkUserReviewStatus(),
  offer() {
    const { title, content } = appModel.user.reviewResultNote ?? {}
    return ask(i(content || '您的简历未通过审核，暂时无法与招聘方沟通，请完善简历后再次尝试'), {
      title: i(title || '提示'),
    })
  },
  open: () => nav.go('resume'),
}
