import { CompanySearch } from '#/components/CompanyByName/CompanySearch'
import { i, nav } from '#/core/ServiceHub'
import { ask } from '#/core/tool'
import { briefName } from '#/data/companyName'
import type { CompanyRecord } from '#contract'

export class CRegisterCompanyFilterModel extends CompanySearch {
  onCompanyPress = async (companyItem: CompanyRecord) => {
    const text = briefName(companyItem)
    if (await ask(i(`您要选择${text}公司吗`))) nav.ok({ companyItem, text })
  }

  /** Returns the typed name without a company; without a text it only closes. */
  onPressBack = () => (this.text ? nav.ok({ companyItem: null, text: this.text }) : nav.cancel())
}
