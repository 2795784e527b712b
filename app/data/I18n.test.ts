import { i, j } from './I18n'

test.each([
  [i, '提示', '提示'],
  [j, '提示', 'メッセージ'],
  [i, '新規IT案件', '发布IT案件'],
  [j, '新規IT案件', '新規IT案件'],
  [j, '就', ' '],
  [j, '案件の所属会社に連絡', '案件の所属会社に連絡'],
  [i, '', ''],
  [i, 'constructor', 'constructor'],
  [j, '__proto__', '__proto__'],
])('%# %p', (translate, source, shown) => {
  expect(translate(source)).toBe(shown)
})
