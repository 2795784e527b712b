import { briefName } from '#/data/companyName'
import type { PublisherOptions } from '#contract'

/** Publisher of an offer, from the joined records of a reply. */
export const publisherOf = (offer: { boss: string; company: string; options: Partial<PublisherOptions> }) => {
  const user = offer.options.user?.[offer.boss]
  const company = offer.options.company?.[offer.company]
  return {
    id: offer.boss,
    name: user?.card?.name ?? '',
    avatar: user?.card?.avatar ?? '',
    position: user?.card?.position ?? '',
    email: user?.email ?? '',
    phone: user?.phone ?? '',
    wechatId: user?.wechatId ?? '',
    company: briefName(company),
    companyLogo: company?.logo ?? '',
    companyStatus: company?.status ?? '',
  }
}
export type Publisher = ReturnType<typeof publisherOf>
