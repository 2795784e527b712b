import type { ItCaseDetailReply } from '#contract'

/** Who offers an IT case. */
export const recruiterOf = ({ boss, company: id, options }: ItCaseDetailReply['data']) => {
  const user = options.user?.[boss]
  const company = options.company?.[id]
  return {
    id: boss,
    name: user?.card?.name ?? '',
    avatar: user?.card?.avatar ?? '',
    position: user?.card?.position ?? '',
    email: user?.email ?? '',
    phone: user?.phone ?? '',
    wechatId: user?.wechatId ?? '',
    company: company?.shortName ?? '',
    companyLogo: company?.logo ?? '',
    companyStatus: company?.status ?? '',
  }
}
export type Recruiter = ReturnType<typeof recruiterOf>
