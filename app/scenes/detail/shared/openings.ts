import { itCaseEntry } from '#/components/JobhuntListItems/itCaseEntry'
import { positionRow } from '#/components/JobhuntListItems/positionRow'
import type { ItCasePosition, PositionItem, PublisherOptions } from '#contract'

/** Row of a position of any kind. */
export const openingRow = async (
  item: PositionItem | ItCasePosition,
  options?: Partial<PublisherOptions>,
  japanese?: string,
) =>
  item.type === '2'
    ? { ...(await itCaseEntry(item, options)), type: '2' as const }
    : { ...(await positionRow(item, { japanese })), boss: item.boss, type: item.type }
