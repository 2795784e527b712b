import { CompanySearch } from '#/components/CompanyByName/CompanySearch'
import { CONST, nav } from '#/core/ServiceHub'
import type { CompanyDraft, FoundCompany } from '#contract'

/** The business card for which a company is sought. */
export interface CardWithCompany {
  companyId: string
  companyName: string
  newCompany?: CompanyDraft
  setCompName(id: string, name: string): void
  setCompNameV2(company: CompanyDraft): void
}

export class CompanyNameV2Model extends CompanySearch {
  /** The industry of a company that the card was to create. */
  readonly industryKey: string
  private readonly cardModel: CardWithCompany

  constructor({ cardModel }: { cardModel: CardWithCompany }) {
    const { companyId, newCompany, companyName } = cardModel
    super({ text: companyId || newCompany ? companyName : '' })
    this.cardModel = cardModel
    this.industryKey = newCompany?.industry ?? ''
  }

  onToJoinCompanyPress = (data: FoundCompany) => nav.go('joinCompanyV2', { data, cardModel: this.cardModel })

  /** The typed name becomes a new company, whose industry is chosen next. */
  onPressSelectCompanyIndustry = () => {
    const { text, cardModel } = this
    return nav.go('industryV2', { mod: CONST.MOD.RECRUIT, fromModel: this, companyName: text.trim(), cardModel })
  }
}
