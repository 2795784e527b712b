import type { Option } from '#/components/FilterFrame/FilterChoice'
import { itcase } from '#/core/ServiceHub'
import { SYSTEM } from '#/data/codes'

/** What everybody may choose from in a group of categories. */
export const entriesOf = async (group: string): Promise<Option[]> =>
  (await itcase.category(group))
    .filter(entry => entry.group === group && entry.createBy === SYSTEM)
    .map(({ categoryId: key, value }) => ({ key, value }))
