import { getDays, getInitTimeWidth, getMonths, getTimeWidth, getYears } from './choices'
import { parseSpecialStr } from './keyword'
import { getAge, getExperience, getPersons, itWorkExperience } from './people'
import { getPositionStatus, getRemainingDays, getWorkPeriod, getWorkStartTime } from './period'
import { getDisplaySalary, getSalary, getSalaryForOldParam, type PricedCase } from './price'
import { getPublishTime } from './publishTime'
import { getWorkPlace } from './workPlace'

beforeEach(() => jest.useFakeTimers({ now: new Date(2026, 5, 15, 12, 30) }))

const open: PricedCase = { salary: { from: 0, to: 0 } }
const bySkill: PricedCase = { ...open, discussion: true }

test.each([
  [{ salary: { from: 60, to: 0 } }, '60万〜'],
  [{ salary: { from: '', to: '80' } }, '〜80万'],
  [{ salary: { from: '60', to: 60 } }, '60万'],
  [{ salary: { from: 60, to: 80 } }, '60万〜80万'],
  [open, '応相談'],
  [bySkill, 'スキル見合い'],
])('getSalary(%j) formats the unit price of an IT case', (record, text) => expect(getSalary(record)).toBe(text))

test.each<[Parameters<typeof getDisplaySalary>, string]>([
  [[{ salary: { from: 60, to: 80 } }], '【単価】60万〜80万'],
  [[bySkill], '【単価】応相談'],
  [[bySkill, true], '応相談'],
  [[bySkill, true, false], 'スキル見合い'],
  [[open], '【単価】応相談'],
  [[open, false, false], ''],
])('getDisplaySalary() formats the unit price of an IT case for display: %j', (given, text) => {
  expect(getDisplaySalary(...given)).toBe(text)
})

test.each<[Parameters<typeof getSalaryForOldParam>, string]>([
  [['0', 10, 100], '応相談'],
  [['1', 500, 9999], '500円～1500円以上'],
  [['0', -10, -10], '10万以下'],
  [['0', -10, 30], '10万以下～30万'],
  [['0', 20, 30, true], '20万～30万'],
  [['2', 50, 50], '50万〜50万'],
  [['2', 50, 0], '50万〜'],
  [['2', 50, 80, true], '応相談'],
])('getSalaryForOldParam() formats the pay of any kind of position: %j', (given, text) => {
  expect(getSalaryForOldParam(...given)).toBe(text)
})

test.each([
  [{ from: '202604', to: '202609', prolong: true }, '4月〜9月（延長可能）'],
  [{ from: '202704', to: '202709' }, '2027年4月〜9月'],
  [{ from: '202704', to: '202704' }, '2027年4月'],
  [{ from: '202512', to: '202603' }, '2025年12月〜3月'],
  [{ from: '202612', to: '202703' }, '12月〜2027年3月'],
  [{ immediately: true, from: '', perennial: true, to: '' }, '即日〜長期'],
  [{ from: '202704', perennial: true, to: '' }, '2027年4月〜長期'],
])('getWorkPeriod(%j) formats the period of an IT case', (period, text) => expect(getWorkPeriod(period)).toBe(text))

test.each([
  [{ workPlace: true }, false, '在宅'],
  [{ station: '1130208', workPlace: true }, true, '新宿駅 / 在宅'],
  [{ station: '1130208', address: { address: '渋谷区' } }, false, '新宿'],
  [{ address: { address: '渋谷区' }, workPlace: true }, false, '渋谷区 / 在宅'],
  [{ station: '9999999', workPlace: true }, true, '在宅'],
  [{ station: '', address: { address: '' } }, false, undefined],
])('getWorkPlace(%j) formats the work place of an IT case', async (record, withWord, text) =>
  expect(await getWorkPlace(record, withWord)).toBe(text),
)

test.each([
  [{ leader: 1, se: 2 }, '合計3人（Leader1人、SE2人）'],
  [{ bse: 0, pg: 2 }, 'PG2人'],
  [{}, ''],
])('getPersons(%j) formats the number of engineers wanted', (person, text) => expect(getPersons(person)).toBe(text))

test.each([
  [-999, 999, '50H以下〜200H以上'],
  [60, 60, '60H'],
  [60, '', '60H〜'],
  [55, 180, '〜180H'],
  ['', '', ''],
] as const)('getTimeWidth(%p, %p) formats the monthly hours', (from, to, text) =>
  expect(getTimeWidth(from, to)).toBe(text),
)

test('getInitTimeWidth(), getYears(), getMonths() and getDays() return the choices of pickers', () => {
  expect(getInitTimeWidth()).toHaveLength(18)
  const years = getYears(-30, undefined, false)
  expect([years.length, years[0], years.at(-1)?.key]).toEqual([31, { key: '2026', value: '2026年' }, '1996'])
  expect(getYears(2025, 2).map(({ key }) => key)).toEqual(['2025', '2026', '2027', '2028'])
  expect(getMonths()[0]).toEqual({ key: '01', value: '1月' })
  expect([getDays(2028, '02').length, getDays(2026, 2).length, getDays().length]).toEqual([29, 28, 30])
})

test.each([
  [new Date(2026, 5, 15, 11, 31), 'ただ今 発表'],
  ['2026-03-04T23:30:00+09:00', '3/5 発表'],
  [new Date(2024, 2, 5, 12), '24/3/5 発表'],
])('getPublishTime(%p) formats the date in Japanese', (time, text) => expect(getPublishTime(time)).toBe(text))

test('getPublishTime() counts days by the clock of Japan', () => {
  jest.setSystemTime(new Date('2026-06-15T00:40:00+09:00'))
  expect(getPublishTime('2026-06-14T23:30:00+09:00')).toBe('1時間前 発表')
  expect(getPublishTime('2026-06-14T22:30:00+09:00')).toBe('6/14 発表')
})

test.each([
  ['1990', '36歳'],
  ['1990-07', '35歳'],
  ['1990-06-16', '35歳'],
  ['', ''],
])('getAge("%s") returns the age of a person', (birth, age) => expect(getAge(birth)).toBe(age))

test.each([
  [0, 'IT経験無し'],
  [0.5, '1年経験未満'],
  ['3.5', '3.5年経験'],
  [30, '30年経験'],
  [30.5, '30年以上経験'],
])('getExperience(%p) formats years of IT experience', (years, text) => expect(getExperience(years)).toBe(text))

test.each([
  [undefined, undefined],
  ['0000', 'IT経験無し'],
  ['2025-07', '1年未満'],
  ['2025-06', '1年'],
  ['2024-12', '2年'],
  ['1995-12', '30年以上'],
])('itWorkExperience(%p) formats the years of IT work since that month', (start, text) =>
  expect(itWorkExperience(start)).toBe(text),
)

test.each([
  ['', ''],
  ['0000', '未定'],
  ['0001', '即日'],
  ['2026-04', '26年4月〜'],
])('getWorkStartTime(%p) formats the date from which an engineer is available', (start, text) =>
  expect(getWorkStartTime(start)).toBe(text),
)

test('getRemainingDays() counts the days to the expiry; getPositionStatus() is 5 after it', () => {
  const wall = (day: number) => new Date(2026, 5, day, 12, 30).getTime()
  jest.setSystemTime(Date.UTC(2026, 5, 15, 12, 30))
  expect([27, 10].map(day => getRemainingDays(wall(day)))).toEqual(['残：12日', '残：-5日'])
  expect(getRemainingDays(undefined)).toBeUndefined()
  expect(getPositionStatus('0', '2026-06-01T00:00:00Z')).toBe('5')
  expect(getPositionStatus('0', '2026-07-01T00:00:00Z')).toBe('0')
  expect(getPositionStatus('4', '2026-06-01T00:00:00Z')).toBe('4')
})

test.each([
  ['a+b', 'a\\+b'],
  ['A|B', 'A\\|B'],
  ['佐々木 太郎　ー', '佐\\々木 太郎　ー'],
  ['𠮷野', '\\𠮷野'],
  ['Ａ.*', '\\Ａ\\.\\*'],
  [undefined, ''],
])('parseSpecialStr(%p) escapes a keyword for a regular expression', (text, escaped) =>
  expect(parseSpecialStr(text)).toBe(escaped),
)
