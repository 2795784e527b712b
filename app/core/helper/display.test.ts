import { CodeDictionary } from '#/data/CodeDictionary'
import { getHistoryTime } from './historyTime'
import { dialledPhone } from './phone'
import { area, cityCode, cityName, getDistance } from './places'
import { flatPositions, initPositionData, positionName } from './positions'
import { getPublishTime } from './publishTime'
import { fullYearsSince, highestFirst, isActive } from './resumes'
import { computedSalary, formatSalary } from './salary'
import { ageData, employeeSalary, workingYearsData } from './sliders'
import { atJpYear, workExperience } from './years'

const MINUTE = 60_000
const now = new Date(2026, 5, 15, 12, 30)
const at = (time: Date) => jest.setSystemTime(time)
beforeEach(() => jest.useFakeTimers({ now }))

test.each<[Parameters<typeof formatSalary>, string]>([
  [[0, 0, '0'], '薪资不限'],
  [[0, 0, '0', true], '薪资不限'],
  [['', undefined, '0', false, { emptySalaryDesc: 'x' }], '薪资面议'],
  [[-10, 20, '0'], '10万以下-20万'],
  [[20, 9999, '0'], '20万-100万以上'],
  [[-500, 9999, '1'], '500円以下-1500円以上'],
  [[600, 600, '1'], '600円'],
  [[15, 30], '15万-30万'],
  [[15, 30, '0', true], '面议'],
])('formatSalary() formats the pay %j', (given, text) => {
  expect(formatSalary(...given)).toBe(text)
})

test.each<[Parameters<typeof computedSalary>, number, string[], string[]]>([
  [[10, 100, 1, '万'], 93, ['10万以下', '10万'], ['100万', '100万以上']],
  [[500, 1500, 50, '円'], 23, ['500円以下', '500円'], ['1500円', '1500円以上']],
  [[20, 100, 1, '万', 'secondType'], 82, ['20万', '21万'], ['100万', '100万以上']],
  [[10, 95, 10], 12, ['10以下', '10'], ['95', '95以上']],
])('computedSalary() returns the entries of a wheel for %j', (given, size, first, last) => {
  const items = computedSalary(...given)
  const values = items.map(({ value }) => value)
  expect([values.length, values.slice(0, 2), values.slice(-2)]).toEqual([size, first, last])
  expect(items.at(-1)?.key).toBe(9999)
})

test('the sliders for age, pay and experience have unlabelled stops between their codes', () => {
  const shown = (list: ReturnType<typeof ageData>) =>
    list.map(({ key, value, display }) => `${key} ${value}${display ? '*' : ''}`).join(', ')
  expect(shown(ageData())).toBe(
    '0001 18, 0002 20, 0008 25*, 0003 30, 0009 35*, 0004 40, 0010 45*, 0005 50, 0011 55*, 0006 60, 0012 65*, 0007 70',
  )
  expect(shown(employeeSalary())).toBe(
    '0000 0, 0007 10*, 0001 20, 0008 30*, 0002 40, 0009 50*, 0003 60, 0010 70*, 0004 80, 0011 90*, 0005 100, 0006 不限',
  )
  expect(shown(workingYearsData())).toBe(
    '0001 无, 0007 1*, 0002 2, 0008 3*, 0003 4, 0009 5*, 0004 6, 0010 7*, 0005 8, 0011 9*, 0006 10, 9999 不限',
  )
  expect(CodeDictionary['4006'].all).toHaveLength(7)
})

test.each([
  [new Date(2026, 5, 15, 12, 0), '刚刚'],
  [new Date(2026, 5, 15, 9, 10), '3小时前'],
  [new Date(2025, 11, 3, 9, 0), '2025年12月3日'],
  ['2026-03-04T10:00:00+09:00', '3月4日'],
  // Published in the last hour of a day: counts as the next one.
  ['2026-03-04T23:30:00+09:00', '3月5日'],
  ['', ''],
])('getPublishTime(%p) formats the date in Chinese', (time, text) => expect(getPublishTime(time)).toBe(text))

test.each([
  ['819012345678', '09012345678'],
  ['8109012345678', '09012345678'],
  ['8613812345678', '+8613812345678'],
  ['09012345678', '09012345678'],
  [undefined, ''],
])('dialledPhone(%p) returns the number to dial in Japan', (stored, dialled) =>
  expect(dialledPhone(stored)).toBe(dialled),
)

test('getPublishTime() counts in hours across midnight', () => {
  at(new Date(2026, 5, 16, 0, 45))
  expect(getPublishTime(new Date(2026, 5, 15, 23, 30))).toBe('1小时前')
})

test.each([
  [undefined, '暂无经验'],
  ['2025-07-15', '1年以内经验'],
  ['2024-12-15', '2年经验'],
  ['1996-06-15', '30年经验'],
  ['1996-05-15', '30年以上经验'],
])('workExperience(%p) formats the years of work since that day', (start, text) =>
  expect(workExperience(start)).toBe(text),
)

test.each([
  ['2026-3-1', '0.5'],
  ['2025-11-1', '1'],
  ['2023-12-15', '2'],
  ['2023-11-8', '2.5'],
  ['2016-7-1', '10'],
  ['2014-6-15', '10'],
  ['?', '0'],
])('atJpYear("%s") returns the years in Japan since that day', (arrival, years) =>
  expect(atJpYear(arrival)).toBe(years),
)

test.each([
  [0, now, true],
  [new Date(now.getTime() - 6 * MINUTE + 1000), now, false],
  [new Date(now.getTime() - 6 * MINUTE), now, true],
  [new Date(2026, 5, 14, 23, 58), new Date(2026, 5, 15, 0, 1), true],
])('getHistoryTime(%p, %p) decides whether a chat shows the time between two messages', (previous, current, shown) => {
  expect(getHistoryTime(previous, current)).toBe(shown)
})

test('fullYearsSince(), isActive() and highestFirst() for age, recent activity and degrees', () => {
  expect(['1998-06-15', '1998-06-16', '1998-06'].map(fullYearsSince)).toEqual([28, 27, undefined])
  const ago = (minutes: number) => new Date(now.getTime() - minutes * MINUTE).toISOString()
  expect([ago(9), ago(11), undefined].map(time => isActive(time, 10))).toEqual([true, false, false])
  expect(highestFirst(['0003', '0006', '0004'].map(degree => ({ degree }))).map(({ degree }) => degree)).toEqual([
    '0006',
    '0004',
    '0003',
  ])
})

test('cityName(), cityCode() and area() translate between codes and names of places', () => {
  expect(['131016', '130001', '', '999999'].map(cityName)).toEqual(['千代田区', '東京都', '', ''])
  expect(['府中市', '伊達市', '東京都', '?', 'constructor'].map(cityCode)).toEqual([
    '342084',
    '072133',
    '130001',
    '',
    '',
  ])
  expect(['131016', '130001', '139999'].map(area)).toEqual(['130001', '130001', ''])
})

test('getDistance() returns metres with two decimals', () => {
  expect(getDistance(139.7, 35.6, 139.7, 35.6)).toBe('0.00')
  expect(getDistance(139.7, 35.6, 139.7, 35.7)).toBe('11131.95')
})

test('positionName(), flatPositions() and initPositionData() know position categories by key', () => {
  expect(['13', '1302', '9999', '13xx'].map(positionName)).toEqual(['技能类', 'IT技術者', '', ''])
  expect(flatPositions()['1302']).toBe('IT技術者')
  expect(initPositionData()['1302']).toEqual({ key: '1302', value: 'IT技術者' })
  expect(Object.keys(flatPositions())).toHaveLength(48)
  expect(flatPositions('Array')[0]).toEqual({ key: '0101', value: '营业' })
})
