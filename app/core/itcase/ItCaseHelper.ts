import { net } from '#/core/net/NetClient'
import { deviceStore } from '#/core/storage/deviceStore'
import { caseTexts } from './caseTexts'
import { categoryCache } from './categoryCache'
import { categoryTexts } from './categoryTexts'
import * as choices from './choices'
import { parseSpecialStr } from './keyword'
import { getNationality, preloadNationalities } from './nationality'
import * as people from './people'
import * as period from './period'
import * as price from './price'
import { getPublishTime } from './publishTime'
import { resumeTexts } from './resumeTexts'
import { talentTexts } from './talentTexts'
import { getWorkPlace } from './workPlace'

const cache = categoryCache({
  device: deviceStore.categories,
  ask: (condition, waiting) =>
    net.get('/api/category/list', { condition, select: 'group, categoryId, sort, value, createBy, name' }, waiting),
})

const texts = categoryTexts(cache)

/** Formatters for IT cases, talents and resumes, and lookups of their categories. */
export const ItCaseHelper = {
  ...cache,
  ...texts,
  caseTexts: caseTexts(texts),
  talentTexts: talentTexts(texts),
  ...resumeTexts(texts),
  ...choices,
  ...people,
  ...period,
  ...price,
  getCategory: (groups: string[]) => net.getCategory(groups),
  getNationality,
  preloadNationalities,
  getPublishTime,
  getWorkPlace,
  parseSpecialStr,
}
