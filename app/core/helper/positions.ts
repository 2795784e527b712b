import { lazy } from '#/data/lazy'
import { type PositionCategory, PositionCategoryTable, PositionLeafTable } from '#/data/PositionCategoryTable'

/** The name of a position category or of a group of them. */
export const positionName = (key?: string | null) => PositionCategoryTable.text(key) || PositionLeafTable.text(key)

/** The position categories by key. */
export const initPositionData = lazy(
  (): Readonly<Record<string, PositionCategory>> =>
    Object.fromEntries(PositionLeafTable.all.map(leaf => [leaf.key, leaf])),
)

/** Their names by key. */
export const flatPositions = lazy(
  (): Readonly<Record<string, string>> =>
    Object.fromEntries(PositionLeafTable.all.map(({ key, value }) => [key, value])),
)
