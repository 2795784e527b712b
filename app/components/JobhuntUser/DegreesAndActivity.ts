import { log, net } from '#/core/ServiceHub'

const degreeGroup = { group: '4003', valid: { $eq: 1 } } as const

/** Server data that the cards of seekers need, fetched once; without it the cards omit some texts. */
export class DegreesAndActivity {
  degrees: Readonly<Record<string, string>> = {}
  activeTime = -1

  getDegreeList = async () => {
    try {
      const { items } = await net.get('/api/category/list', { condition: degreeGroup }, false)
      this.degrees = Object.fromEntries(items.map(({ categoryId, value }) => [categoryId, value]))
    } catch (failure) {
      log.error('No names of degrees', failure)
    }
  }

  /** Requested with each page until it succeeds. */
  getActiveTime = async () => {
    if (this.activeTime >= 0) return
    try {
      const minutes = await net.post('/api/user/getActiveTime', {}, false)
      if (minutes >= 0) this.activeTime = minutes
    } catch (failure) {
      log.error('Nobody counts as active', failure)
    }
  }
}
