import { storage } from '#/platform/storage'
import { PersistedCondition } from './PersistedCondition'

const make = () =>
  new PersistedCondition('employeeCondition', { sort: 'time', line: [] as string[], level: ['0'] }, { level: '0' })

test('PersistedCondition is restored, and limits() tells which fields set a limit', async () => {
  const condition = make()
  condition.change({ sort: 'distance' })
  condition.change({ level: ['2'] })
  const next = make()
  await next.load()
  expect(next.value).toEqual({ sort: 'distance', line: [], level: ['2'] })
  expect([next.limits('level'), next.limits('line')]).toEqual([true, false])
})

test('PersistedCondition replaces damaged fields on the device by their defaults', async () => {
  await storage.set('arbeitCondition', JSON.stringify({ sort: 5, line: null, level: ['3'] }))
  const condition = new PersistedCondition('arbeitCondition', make().value)
  await condition.load()
  expect(condition.value).toEqual({ sort: 'time', line: [], level: ['3'] })
})
