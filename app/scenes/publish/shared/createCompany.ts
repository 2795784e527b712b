import { IdempotentCompanyCreate } from '#/components/CompanyByName/IdempotentCompanyCreate'
import { router } from '#/core/router/router'
import { nav, statis } from '#/core/ServiceHub'
import type { CompanyRecord } from '#contract'

/** The business card that needs a company. */
export interface CompanyTaker {
  setCompName(id: string, name: string): void
}

/** Passes a company to the card and returns to it. */
export const takeToCard = (card: CompanyTaker, id: string, name: string) => {
  card.setCompName(id, name)
  router.backTo(router.isOnStack('cardV2') ? 'cardV2' : 'card')
}

/** Creates a company for the card. */
export const companyCreator = (form: object, card: CompanyTaker) => {
  const company = new IdempotentCompanyCreate()
  return async (data: Partial<CompanyRecord>) => {
    const { _id = '' } = await company.save(data)
    statis.setPoint('Company', { type: 'A', industry: data.industry })
    if (nav.of(form).isOpen) takeToCard(card, _id, data.name ?? '')
  }
}
