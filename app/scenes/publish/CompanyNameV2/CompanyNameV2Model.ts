import { CompanySearch } from '#/components/CompanyByName/CompanySearch'
import { CONST, i, nav } from '#/core/ServiceHub'
import { ask } from '#/core/tool'
import { bareName } from '#/data/bareName'
import type { CompanyDraft, FoundCompany } from '#contract'

/** The business card that needs a company. */
export interface CardWithCompany {
  companyId: string
  companyName: string
  newCompany?: CompanyDraft
  setCompName(id: string, name: string): void
  setCompNameV2(company: CompanyDraft): void
}

export class CompanyNameV2Model extends CompanySearch {
  /** Industry of a company that was to be created with the card. */
  readonly industryKey: string
  private readonly cardModel: CardWithCompany

  constructor({ cardModel }: { cardModel: CardWithCompany }) {
    const { companyId, newCompany, companyName } = cardModel
    super({ text: companyId || newCompany ? companyName : '' })
    this.cardModel = cardModel
    this.industryKey = newCompany?.industry ?? ''
  }

  onToJoinCompanyPress = (data: FoundCompany) => nav.go('joinCompanyV2', { data, cardModel: this.cardModel })

  /**
   * Creates a company with the typed name, and asks for its industry next. If the name only differs in its short or
   * legal form, suggests the existing company first.
   */
  onPressSelectCompanyIndustry = async () => {
    const { text, cardModel } = this
    const known = this.list.items.find(({ name, shortName }) =>
      [name, shortName].some(of => bareName(of) === bareName(text)),
    )
    const question = `已有公司“${known?.name}”，是您就职的公司吗？`
    if (known && (await ask(i(question), { no: i('不是，新建公司'), yes: i('是') }))) {
      return this.onToJoinCompanyPress(known)
    }
    return nav.go('industryV2', { mod: CONST.MOD.RECRUIT, fromModel: this, companyName: text.trim(), cardModel })
  }
}
