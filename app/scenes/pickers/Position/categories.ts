import {
  type PositionCategory,
  PositionCategoryTable,
  type PositionGroup,
  PositionLeafTable,
} from '#/data/PositionCategoryTable'

export const groupKeyOf = (key: string) => key.slice(0, 2)

/** Groups some categories; the groups then contain only these. */
export const grouped = (categories: readonly PositionCategory[]): PositionGroup[] =>
  [...new Set(categories.map(({ key }) => groupKeyOf(key)))].map(key => ({
    key,
    value: PositionCategoryTable.text(key),
    children: categories.filter(category => groupKeyOf(category.key) === key),
  }))

/** Groups with a matching name as a whole, then other matching categories. */
export const named = (keyword: string): PositionGroup[] => {
  const whole = PositionCategoryTable.all.filter(({ value }) => value.includes(keyword))
  const shown = new Set(whole.map(({ key }) => key))
  const single = PositionLeafTable.all.filter(
    ({ key, value }) => value.includes(keyword) && !shown.has(groupKeyOf(key)),
  )
  return [...whole, ...grouped(single)]
}

/** Categories of some keys, without duplicates, in the order of the keys. */
export const withKeys = (keys: readonly string[]): PositionGroup[] =>
  grouped([...new Set(keys)].flatMap(key => PositionLeafTable.get(key) ?? []))
