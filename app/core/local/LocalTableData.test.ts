import { storage } from '#/platform/storage'
import { localTableData as local } from './LocalTableData'

beforeEach(() => local.clearAll())

test('local.getAll() for a guest without choices only contains the device id', async () => {
  expect(await local.getAll()).toEqual({ user: [{ deviceId: 'device' }], hope: [], chanel: [] })
  expect(await local.list('user')).toEqual([])
})

test('local.get(), update() and remove() find records of a guest by id or condition', async () => {
  const { _id } = await local.add('hope', { position: 'a', deviceId: 'device' })
  expect(_id).toMatch(/^[0-9a-f]{24}$/)
  await local.add('hope', { _id: 'x', position: 'b' })
  await local.add('hope', { _id: 'x', position: 'c' })
  expect(await local.get('hope', { id: 'x' })).toMatchObject({ position: 'b' })
  expect(await local.get('hope', { id: 'x', condition: { position: 'a' } })).toMatchObject({ position: 'b' })
  expect(await local.get('hope', { condition: { deviceId: '' } })).toMatchObject({ position: 'b' })
  expect(await local.get('hope', { condition: { deviceId: '', position: 'a' } })).toBeUndefined()
  expect(await local.update('hope', { condition: { position: 'a' }, data: { _id: 'y', place: ['130000'] } })).toEqual({
    _id,
    position: 'a',
    place: ['130000'],
    deviceId: 'device',
  })
  expect(await local.update('hope', { id: 'nobody', data: { position: 'd' } })).toBeUndefined()
  await local.remove('hope', { id: 'x' })
  expect(await local.list('hope')).toHaveLength(1)
})

test('local.add() keeps the records of a guest from all overlapping calls', async () => {
  await Promise.all(['1', '2', '3'].map(line => local.add('chanel', { line })))
  expect((await local.list('chanel')).map(({ line }) => line)).toEqual(['1', '2', '3'])
})

test.each(['{}', '5', '"x"', '[null]', '[5]'])('local.get() and add() work if a stored table is %s', async text => {
  for (const table of ['$localUser', '$localHope', '$localChanel']) await storage.set(table, text)
  expect(await local.get('user', { condition: { deviceId: 'device' } })).toBeUndefined()
  await local.add('hope', { position: 'a', deviceId: 'device' })
  expect(await local.get('hope', { condition: { deviceId: 'device' } })).toMatchObject({ position: 'a' })
  expect((await local.getAll()).user).toEqual([{ deviceId: 'device' }])
})

test('local.getAll() treats damaged tables of a guest as empty', async () => {
  await storage.set('$localUser', '[{"_id":')
  await storage.set('$localHope', 'null')
  await local.add('hope', { position: 'a' })
  expect(await local.getAll()).toMatchObject({ user: [{ deviceId: 'device' }], hope: [{ position: 'a' }] })
})
