import { activeTime } from '#/core/actions/activeTime'
import { log, net } from '#/core/ServiceHub'

const degreeGroup = { group: '4003', valid: { $eq: 1 } } as const

/** Server data that the cards of seekers need, fetched once; without it the cards omit some texts. */
export class DegreesAndActivity {
  degrees: Readonly<Record<string, string>> = {}

  getDegreeList = async () => {
    try {
      const { items } = await net.get('/api/category/list', { condition: degreeGroup }, false)
      this.degrees = Object.fromEntries(items.map(({ categoryId, value }) => [categoryId, value]))
    } catch (failure) {
      log.error('No names of degrees', failure)
    }
  }

  getActiveTime = activeTime.load
  get activeTime() {
    return activeTime.minutes
  }
}
