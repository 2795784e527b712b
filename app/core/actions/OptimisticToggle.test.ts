import { CustomError } from '#/core/error/CustomError'
import { error } from '#/core/ServiceHub'
import { OptimisticToggle } from './OptimisticToggle'

test('OptimisticToggle shows a change at once, saves one at a time, and rolls back on failure', async () => {
  const told = jest.spyOn(error, 'perform').mockResolvedValue(undefined)
  const save = jest.fn().mockResolvedValue(undefined)
  const turned = new OptimisticToggle({ save, mayTurn: isOn => isOn })
  await Promise.all([turned.turn(true), turned.turn(true)])
  await turned.turn(false)
  expect([turned.isOn, save.mock.calls]).toEqual([true, [[true]]])

  const refused = new OptimisticToggle({ save: () => Promise.reject('no') }, true)
  const saving = refused.turn(false)
  expect(refused.isOn).toBe(false)
  await saving
  expect([refused.isOn, told.mock.calls]).toEqual([true, [['no']]])
})

test('OptimisticToggle saves only the first and the last of several quick changes', async () => {
  const save = jest.fn(() => new Promise(done => setTimeout(done, 5)))
  const turned = new OptimisticToggle({ save })
  const first = turned.turn(true)
  for (const isOn of [false, true, false]) void turned.turn(isOn)
  // A reply to a request from before the press.
  turned.isOn = true
  expect(turned.isOn).toBe(false)
  await first
  expect([turned.isOn, save.mock.calls]).toEqual([false, [[true], [false]]])
})

test('OptimisticToggle shows the value of the server after a lost reply', async () => {
  jest.spyOn(error, 'perform').mockResolvedValue(undefined)
  const turned: OptimisticToggle = new OptimisticToggle({
    save: () => Promise.reject(new CustomError(502)),
    read: async () => {
      turned.isOn = true
    },
  })
  await turned.turn(true)
  expect(turned.isOn).toBe(true)
})
