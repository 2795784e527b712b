import { BasicInfoOptions } from './BasicInfoOptions'
import { CodeDictionary } from './CodeDictionary'
import { IndustryTable } from './IndustryTable'
import { PositionCategoryTable, PositionLeafTable } from './PositionCategoryTable'

const keys = (entries: readonly { key: string }[]) => entries.map(({ key }) => key).join(' ')

test('CodeDictionary returns the text of a code, and nothing for an unknown one', () => {
  expect(CodeDictionary['1008'].text('0010')).toBe('业务交流')
  expect(CodeDictionary['1008'].get('0010')?.jpValue).toBe('ネイティブ')
  expect(CodeDictionary['1005'].text('0011')).toBe('jQuery ')
  for (const none of ['', undefined, null, '0006', 'constructor']) expect(CodeDictionary['1015'].text(none)).toBe('')
})

test('the lists of CodeDictionary are complete and in the order in which they are shown', () => {
  const lists = Object.values(CodeDictionary)
  expect(lists).toHaveLength(34)
  expect(lists.flatMap(({ all }) => all as readonly object[])).toHaveLength(329)
  for (const { all } of lists) expect(new Set(all.map(({ key }) => key)).size).toBe(all.length)
  expect(keys(CodeDictionary['1021'].all)).toBe('0000 0006 0001 0002 0003 0004 0005 9999')
  expect(keys(CodeDictionary['4003'].all)).toBe('0007 0006 0005 0004 0003 0002 0001')
})

test('code lists and position categories are frozen: changing an entry throws', () => {
  const lists = [
    CodeDictionary['1010'].all,
    BasicInfoOptions.sexData,
    PositionCategoryTable.all,
    PositionCategoryTable.all[0]?.children,
  ]
  for (const list of lists) {
    expect(() => Object.assign(list?.[0] ?? {}, { select: true })).toThrow(TypeError)
    expect(() => Object.assign(list ?? [], { length: 0 })).toThrow(TypeError)
  }
})

test('PositionCategoryTable has 17 groups with 48 categories under the key of their group', () => {
  expect(PositionCategoryTable.all).toHaveLength(17)
  expect(keys(PositionLeafTable.all)).toMatch(/^0101 0301 0501 0201 0601 1701 1702 .* 1207$/)
  expect(PositionLeafTable.all).toHaveLength(48)
  for (const { key, children } of PositionCategoryTable.all) {
    for (const leaf of children) expect(leaf.key.slice(0, 2)).toBe(key)
  }
})

test('IndustryTable.texts() joins several industries in the order of the table', () => {
  expect(IndustryTable.texts(['10', '14', '99'])).toBe('服务业、机械/通信/电子/半导体')
  expect(IndustryTable.texts(undefined)).toBe('')
})

test('BasicInfoOptions contain the right keys in the right order', () => {
  const { passportTypeData, passportTypeUseData, expStatusData, unExpStatusData } = BasicInfoOptions
  expect(keys(passportTypeData)).toMatch(/^0001 .* 0010 0011$/)
  expect(keys(passportTypeUseData)).toMatch(/^0001 .* 0010 1001$/)
  expect(keys(expStatusData)).toBe('0003 0002 0004 0005')
  expect(keys(unExpStatusData)).toBe('0006 0008 0001 0007')
})
