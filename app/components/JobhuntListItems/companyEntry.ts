import { helper } from '#/core/ServiceHub'
import { CodeDictionary } from '#/data/CodeDictionary'
import { briefName } from '#/data/companyName'
import { IndustryTable } from '#/data/IndustryTable'
import type { CompanyItem } from '#contract'

/** Texts for the row of a company, with its id and the positions that it offers. */
export const companyEntry = ({ _id, logo, status, positionCount, positionName, ...company }: CompanyItem) => ({
  id: _id,
  logo,
  shortName: briefName(company),
  status,
  city: helper.cityName(company.city),
  industry: IndustryTable.text(company.industry),
  size: CodeDictionary['4001'].text(company.size),
  positionCount,
  positionName,
})

export type CompanyListEntry = ReturnType<typeof companyEntry>
