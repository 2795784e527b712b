import {
  type PositionCategory,
  PositionCategoryTable,
  type PositionGroup,
  PositionLeafTable,
} from '#/data/PositionCategoryTable'

export const groupKeyOf = (key: string) => key.slice(0, 2)

/** Categories under their groups, which then hold these alone. */
export const grouped = (categories: readonly PositionCategory[]): PositionGroup[] =>
  [...new Set(categories.map(({ key }) => groupKeyOf(key)))].map(key => ({
    key,
    value: PositionCategoryTable.text(key),
    children: categories.filter(category => groupKeyOf(category.key) === key),
  }))

/** The groups named so, whole, then the other categories named so. */
export const named = (keyword: string): PositionGroup[] => {
  const whole = PositionCategoryTable.all.filter(({ value }) => value.includes(keyword))
  const shown = new Set(whole.map(({ key }) => key))
  const single = PositionLeafTable.all.filter(
    ({ key, value }) => value.includes(keyword) && !shown.has(groupKeyOf(key)),
  )
  return [...whole, ...grouped(single)]
}

/** The categories of these keys, each once, in the order of the keys. */
export const withKeys = (keys: readonly string[]): PositionGroup[] =>
  grouped([...new Set(keys)].flatMap(key => PositionLeafTable.get(key) ?? []))
