import { SYSTEM } from '#/data/codes'
import type { CategoryCondition, CategoryItem } from '#contract'
import { caseTexts } from './caseTexts'
import { categoryCache } from './categoryCache'
import { categoryTexts } from './categoryTexts'

const item = (group: string, categoryId: string, value: string, more: Partial<CategoryItem> = {}): CategoryItem => ({
  group,
  categoryId,
  value,
  sort: Number(categoryId),
  createBy: SYSTEM,
  ...more,
})

const server = [
  item('Env/OS', '101', 'Linux'),
  item('Env/DevLang', '102', 'JAVA'),
  item('Env/DevLang', '101', 'Go', { sort: 200 }),
  item('Env/DB', '101', 'Oracle'),
  ...['要件定義', '基本設計', '詳細設計', '製造', '単体テスト'].map((name, index) =>
    item('WorkProcess', `${101 + index}`, name),
  ),
  item('WorkProcess', '108', '運用'),
  item('WorkProcess', '109', 'PMO'),
  item('TalentNationality', '101', '中国', { name: '🇨🇳' }),
  item('WorkProcess', 'mine-in-stock', '私の工程', { createBy: 'me' }),
]

/** A fake device with stored items and a fake server that records requests. */
function setUp(stored: CategoryItem[] = server) {
  const device = { items: stored }
  const asked: (CategoryCondition | undefined)[] = []
  const cache = categoryCache({
    device: {
      read: async () => structuredClone(device.items),
      write: async items => {
        device.items = items
      },
      update: async change => {
        device.items = change(device.items)
        return device.items
      },
    },
    async ask(condition) {
      asked.push(condition)
      const { groupprefix = '', categories } = condition ?? {}
      const items = server.filter(
        ({ group, categoryId }) => group.startsWith(groupprefix) && (!categories || categories.includes(categoryId)),
      )
      return { items, totalItems: items.length, options: {} }
    },
  })
  return { cache, device, asked, ...categoryTexts(cache) }
}
const values = (items: readonly { value: string }[]) => items.map(({ value }) => value)

test('categoryCache.category() returns a group with its subgroups, in order', async () => {
  const { cache, asked } = setUp()
  expect(values(await cache.category('Env'))).toEqual(['Linux', 'Oracle', 'JAVA', 'Go'])
  expect(await cache.category('Env/DB', '101')).toMatchObject({ value: 'Oracle' })
  expect(values(await cache.category('Env/DevLang', ['102', '', 'gone', '101']))).toEqual(['JAVA', 'Go'])
  expect(asked).toEqual([{ groupprefix: 'Env/DevLang', categories: ['gone'] }])
})

test('categoryCache requests a missing group once, also for simultaneous calls', async () => {
  const { cache, asked, device } = setUp([])
  const [first] = await Promise.all([cache.category('Env/DB', '101'), cache.category('Env/DB')])
  expect(first?.value).toBe('Oracle')
  await cache.category('Env/DB', '101')
  expect(asked).toEqual([{ groupprefix: 'Env/DB' }])
  expect(values(device.items)).toEqual(['Oracle'])
})

test('categoryCache: a partial reply does not replace a complete list loaded meanwhile', async () => {
  const { cache, device } = setUp([])
  await cache.category('Env/DB')
  await cache.category()
  await cache.category('Env/OS', ['gone'])
  expect(device.items).toHaveLength(server.length)
  expect(await cache.category('Env')).toHaveLength(4)
})

test('categoryCache.category() rejects after a failed request, and requests again next time', async () => {
  const { cache } = setUp([])
  const broken = categoryCache({
    device: { read: async () => [], write: async () => {}, update: async change => change([]) },
    ask: jest
      .fn()
      .mockRejectedValueOnce(new Error('offline'))
      .mockImplementation(() => cache.category()),
  })
  await expect(broken.category('Env/DB')).rejects.toThrow('offline')
  expect(values(await broken.category('Env/DB'))).toEqual(['Oracle'])
})

test('categoryCache finds and saves categories although the device is full', async () => {
  const { cache: complete } = setUp([])
  const mine = item('Role', 'mine', '私の役割', { createBy: 'me' })
  let writes = 0
  const cache = categoryCache({
    device: {
      read: async () => [],
      write: async () => {},
      async update(change) {
        change([])
        if (!writes++) await cache.upsertCategory([mine])
        throw new Error('full')
      },
    },
    ask: () => complete.category(),
  })
  expect(await cache.category('Env/DB', '101')).toMatchObject({ value: 'Oracle' })
  expect(await cache.category('Role')).toEqual([mine])
})

test('visibleCategory() omits custom categories, which getCustomCategory() finds by id', async () => {
  const { cache, device } = setUp()
  expect(values(await cache.visibleCategory('WorkProcess'))).not.toContain('私の工程')
  expect(await cache.visibleCategory('Env')).toEqual([])
  expect(await setUp([]).cache.visibleCategory('WorkProcess')).toEqual([])

  const known = item('WorkProcess', 'known', 'X', { createBy: 'me' })
  expect(values(await cache.getCustomCategory(['known', 'mine-in-stock', '101'], [known]))).toEqual(['X', '私の工程'])

  await cache.upsertCategory([{ ...known, sort: undefined }, item('WorkProcess', 'mine-in-stock', '新しい名前')])
  expect(await cache.category('WorkProcess', 'mine-in-stock')).toMatchObject({ value: '新しい名前' })
  expect(device.items).toHaveLength(server.length + 1)
})

const own = [item('WorkProcess', 'f00', '自作', { createBy: 'me' })]
test.each([
  [['103', '101', '102'], undefined, '要件定義〜詳細設計'],
  [['101', '103'], undefined, '要件定義、詳細設計'],
  [['101', '102', '103', '105', 'f00'], own, '要件定義〜詳細設計、単体テスト、自作'],
  [['109', '108'], undefined, '運用、PMO'],
  [['101', 'gone', '102'], undefined, '要件定義〜基本設計'],
  [['gone'], undefined, ''],
  [[], undefined, ''],
])('getWorkProcessScope(%j) joins the work phases of an IT case', async (ids, userMade, text) => {
  expect(await setUp().getWorkProcessScope(ids, userMade)).toBe(text)
})

test('getProjectSpace() and getProjectLang() list the development environment of an IT case', async () => {
  const { getProjectSpace, getProjectLang } = setUp()
  const space = { lang: ['102', '101'], framework: [], db: ['gone'], os: ['101'] }
  expect(await getProjectSpace(space)).toBe('JAVA、Go、Linux')
  expect([await getProjectLang(space), await getProjectLang({})]).toEqual(['JAVA、Go', ''])
})

test('caseTexts() returns the texts of an IT case', async () => {
  const { cache } = setUp()
  const inWords = caseTexts(categoryTexts(cache))
  expect(await inWords({ workPlace: true, workProject: ['101'], projectSpace: { os: ['101'] } })).toEqual({
    salary: '【単価】応相談',
    station: '在宅',
    workPeriod: '',
    updateAt: '',
    projectSpace: 'Linux',
    workProcessScope: '要件定義',
    japanese: '',
    english: '',
    interviewTimes: '',
  })
})

test.each([
  ['Env/DevLang', '102', 'JAVA'],
  ['Env/DevLang', 'gone', ''],
  ['Env/DevLang', '', ''],
  ['TalentNationality', '101', '🇨🇳中国'],
  ['WorkProcess', 'f00', '自作'],
  ['WorkProcess', ['f00', '101'], '要件定義、自作'],
  ['WorkProcess', ['f00', '101', '102', '103'], '要件定義〜詳細設計、自作'],
])('buildCategoryValue() returns the text of %s %j', async (group, ids, text) => {
  expect(await setUp().buildCategoryValue(group, ids, own)).toBe(text)
})
