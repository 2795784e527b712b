import { itcase } from '#/core/ServiceHub'
import { briefName } from '#/data/companyName'
import type { ItTalentRecord, PublisherOptions } from '#contract'

/** Texts for the row of an engineer whom a company offers to partners, and of their company. */
export const partnerTalent = async (record: ItTalentRecord, options?: Partial<PublisherOptions>) => {
  const { _id: id, boss, name, avatar, sex } = record
  const { avatar: bossAvatar, name: bossName } = options?.user?.[boss]?.card ?? {}
  const company = options?.company?.[record.company]
  return {
    id,
    boss,
    name,
    avatar,
    sex,
    ...(await itcase.talentTexts(record)),
    owner: {
      avatar: bossAvatar,
      words: [bossName, briefName(company)].filter(Boolean).join('@'),
      isCertified: company?.status === '1',
    },
  }
}
export type PartnerTalent = Awaited<ReturnType<typeof partnerTalent>>
