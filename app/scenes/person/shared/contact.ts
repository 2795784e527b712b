import { monthsBetween, readTime } from '#/core/helper/time'
import { i, itcase } from '#/core/ServiceHub'
import { briefName } from '#/data/companyName'
import type { CompanyRecord, ServerUser } from '#contract'

/** Texts of a person in a list. */
export interface Contact {
  id: string
  name?: string
  avatar?: string
  position?: string
  companyName?: string
  isSeeker?: true
  /** Age, experience and years in Japan. */
  facts: readonly string[]
}

const experience = (firstJob?: string | null) => {
  if (!firstJob) return ''
  const years = Math.round(Math.trunc(monthsBetween(readTime(firstJob), new Date())) / 12)
  return years ? years + i('年经验') : i('暂无经验')
}

export const inJapan = (years?: number | string) => (years ? `来日${years}年` : '')

/** Uses the card of recruiters, and the profile of seekers. */
export const contact = (
  { _id: id, setting, card, ...user }: ServerUser,
  companies: { [id: string]: Partial<CompanyRecord> | undefined } = {},
): Contact => {
  const work = experience(user.firstJob)
  if (setting?.identity === 'jobhunt') {
    const { name, avatar, birth, yearsInJapan } = user
    return {
      id,
      name,
      avatar,
      isSeeker: true,
      facts: [itcase.getAge(birth, i('岁')), work, inJapan(yearsInJapan)].filter(Boolean),
    }
  }
  const companyName = briefName(companies[card?.company ?? ''])
  return {
    id,
    name: card?.name,
    avatar: card?.avatar,
    position: card?.position,
    companyName,
    facts: work ? [work] : [],
  }
}
