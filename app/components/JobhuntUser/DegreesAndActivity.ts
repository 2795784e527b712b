import { log, net } from '#/core/ServiceHub'

const degreeGroup = { group: '4003', valid: { $eq: 1 } } as const

/** What the server has to say once before seekers can be put in words; without its answer their cards say less. */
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

  /** Asked with each page until it is known. */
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
