import { router } from '#/core/router/router'
import { error, net, statis } from '#/core/ServiceHub'
import type { CompanyRecord } from '#contract'

/** The business card that gets a company. */
export interface CompanyTaker {
  setCompName(id: string, name: string): void
}

/** Gives a company to the card that asked for one, and goes back to it. */
export const takeToCard = (card: CompanyTaker, id: string, name: string) => {
  card.setCompName(id, name)
  router.backTo(router.isOnStack('cardV2') ? 'cardV2' : 'card')
}

/** Creates a company for the card. */
export const foundCompany = async (card: CompanyTaker, data: Partial<CompanyRecord>) => {
  try {
    const { _id } = await net.post('/api/company/add', { data })
    statis.setPoint('Company', { type: 'A', industry: data.industry })
    takeToCard(card, _id, data.name ?? '')
  } catch (failure) {
    await error.perform(failure)
  }
}
