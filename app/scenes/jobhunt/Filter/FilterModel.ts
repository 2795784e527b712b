import { FilterChoice } from '#/components/FilterFrame/FilterChoice'
import { i, nav } from '#/core/ServiceHub'
import type { AllLimits } from '#/core/screen/PersistedCondition'
import { CodeDictionary } from '#/data/CodeDictionary'
import { IndustryTable } from '#/data/IndustryTable'

/** Keys of industries and company sizes; undefined for all. */
interface CompanyLimits {
  industry?: string[]
  size?: string[]
}

/** Model of the list of companies, which receives the filter. */
export interface CompanyLimitsTaker {
  condition: CompanyLimits
  updateCondition(limits: AllLimits<CompanyLimits>): void
}

/** Only used within the screen. */
const ANY = { industry: '00', size: '9999' }

export class FilterModel {
  readonly choice: FilterChoice<keyof CompanyLimits>
  private readonly opener: CompanyLimitsTaker

  constructor({ fromModel }: { fromModel: CompanyLimitsTaker }) {
    this.opener = fromModel
    const { industry, size } = fromModel.condition
    const all = (key: string) => ({ key, value: i('全部') })
    this.choice = new FilterChoice(
      {
        industry: {
          title: i('行业'),
          options: [all(ANY.industry), ...IndustryTable.all],
          any: ANY.industry,
          columns: 2,
        },
        size: { title: i('规模'), options: [all(ANY.size), ...CodeDictionary['4001'].all], any: ANY.size },
      },
      { ...(industry?.length && { industry }), ...(size?.length && { size }) },
    )
  }

  onClearPress = () => this.choice.clear()

  onSavePress = () => {
    const keys = (name: keyof CompanyLimits) => (this.choice.isLimited(name) ? this.choice.keysOf(name) : undefined)
    this.opener.updateCondition({ industry: keys('industry'), size: keys('size') })
    nav.cancel()
  }
}
