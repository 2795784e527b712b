import { itcase } from '#/core/ServiceHub'
import type { ItCasePosition, PublisherOptions } from '#contract'

/** An IT case in the words of a row, with its id; recruiter and company come from what the reply joins. */
export const itCaseRow = async (item: ItCasePosition, options?: Partial<PublisherOptions>) => {
  const card = options?.user?.[item.boss]?.card
  const company = options?.company?.[item.company]
  return {
    id: item._id,
    boss: item.boss,
    name: item.name,
    bonus: item.bonus,
    bossAvatar: card?.avatar ?? '',
    bossName: card?.name ?? '',
    company: company?.shortName ?? '',
    companyStatus: company?.status ?? '',
    ...(await itcase.caseTexts(item)),
  }
}

export type ItCaseRowItem = Awaited<ReturnType<typeof itCaseRow>>
