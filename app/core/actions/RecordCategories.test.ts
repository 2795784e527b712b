import { nav } from '#/core/ServiceHub'
import { SYSTEM } from '#/data/codes'
import { server } from '#/testing/server'
import { RecordCategories } from './RecordCategories'

const typed = (categoryId: string, value: string) => ({ group: 'Env/DB', categoryId, value, createBy: 'me' })
const system = { group: 'Env/DB', categoryId: '1201', value: 'Oracle', createBy: SYSTEM }

test('RecordCategories saves custom categories with their record, and removes them with it', async () => {
  const items = [system, typed('old', 'dBASE'), typed('other', 'Paradox')]
  server.answers['/api/category/list'] = { items, totalItems: items.length, options: {} }
  const categories = new RecordCategories()
  expect(await categories.text('Env/DB', ['1201', 'old'])).toBe('Oracle、dBASE')

  const fresh = [typed('new', 'FoxPro'), typed('unused', 'Access97')]
  const chooser = jest.spyOn(nav, 'go').mockImplementation(async (_key, params) => {
    expect(params).toMatchObject({
      selected: [{ categoryId: '1201' }, { categoryId: 'old' }],
      otherCategory: [items[1]],
    })
    return { selectList: [system, fresh[0]], otherCategory: [items[1], ...fresh] } as never
  })
  const ids = await categories.choose(['1201', 'old'], { mod: 'projectDB', title: 'DB' })
  expect([ids, chooser.mock.calls.length]).toEqual([['1201', 'new'], 1])
  expect(await categories.changes(['1201', 'new'], ['1201', 'old', 'old', ''])).toEqual({
    datas: [fresh[0]],
    removeIds: ['old'],
  })
})
