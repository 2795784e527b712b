import { itcase } from '#/core/ServiceHub'
import { briefName } from '#/data/companyName'
import type { ItCaseItem, PublisherOptions } from '#contract'

/** Texts for the row of an IT case, with its id; recruiter and company are joined to the reply, or part of the case. */
export const itCaseEntry = async (item: ItCaseItem, options?: Partial<PublisherOptions>) => {
  const card = options?.user?.[item.boss]?.card
  const company = options?.company?.[item.company]
  return {
    id: item._id,
    boss: item.boss,
    name: item.name,
    bonus: item.bonus,
    bossAvatar: card?.avatar ?? item.bossAvatar ?? '',
    bossName: card?.name ?? item.bossName ?? '',
    company: briefName(company) || item.companyName || '',
    companyStatus: company?.status ?? item.companyStatus ?? '',
    ...(await itcase.caseTexts(item)),
  }
}

export type ItCaseRowItem = Awaited<ReturnType<typeof itCaseEntry>>
