import { frozen } from '#/data/frozen'
import { lazy } from '#/data/lazy'
import { type PositionCategory, PositionCategoryTable, PositionLeafTable } from '#/data/PositionCategoryTable'

/** Name of a position category or group. */
export const positionName = (key?: string | null) => PositionCategoryTable.text(key) || PositionLeafTable.text(key)

/** Position categories by key. */
export const initPositionData = lazy(
  (): Readonly<Record<string, PositionCategory>> =>
    frozen(Object.fromEntries(PositionLeafTable.all.map(leaf => [leaf.key, leaf]))),
)

const names = lazy(
  (): Readonly<Record<string, string>> =>
    frozen(Object.fromEntries(PositionLeafTable.all.map(({ key, value }) => [key, value]))),
)

/** Names of position categories by key, or the categories as a list. */
export function flatPositions(kind?: 'Object'): Readonly<Record<string, string>>
export function flatPositions(kind: 'Array'): readonly PositionCategory[]
export function flatPositions(kind = 'Object') {
  return kind === 'Object' ? names() : PositionLeafTable.all
}
