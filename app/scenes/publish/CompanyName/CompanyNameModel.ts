import { CompanySearch } from '#/components/CompanyByName/CompanySearch'
import { nav } from '#/core/ServiceHub'
import type { FoundCompany } from '#contract'
import type { CompanyTaker } from '../shared/createCompany'

/** Model that blocks a company, whose recruiters then cannot see the user. */
interface CompanyBlocker {
  addShiledComp(company: string): unknown
}
/** Opener of the company search: a business card, or the list of blocked companies. */
export type CompanySeeker = { cardModel: CompanyTaker } | { shieldCompanyModel: CompanyBlocker }
export type CompanyNameParams = CompanySeeker & { mod?: 'shieldcompany'; companyName?: string }

export const isBlocking = (params: CompanySeeker) => 'shieldCompanyModel' in params

export class CompanyNameModel extends CompanySearch {
  private readonly seeker: CompanySeeker

  constructor(params: CompanyNameParams) {
    super({ all: true })
    this.seeker = isBlocking(params)
      ? { shieldCompanyModel: params.shieldCompanyModel }
      : { cardModel: params.cardModel }
  }

  onToJoinCompanyPress = (data: FoundCompany) => nav.go('joinCompany', { data, ...this.seeker })
  onCreatePress = () => {
    if (!isBlocking(this.seeker)) void nav.go('createCompany', this.seeker)
  }
}
