import type { Option } from '#/components/FilterFrame/FilterChoice'
import { itcase } from '#/core/ServiceHub'
import { SYSTEM } from '#/data/codes'

/** System entries of a group of categories. */
export const entriesOf = async (group: string): Promise<Option[]> =>
  (await itcase.category(group))
    .filter(entry => entry.group === group && entry.createBy === SYSTEM)
    .map(({ categoryId: key, value }) => ({ key, value }))
