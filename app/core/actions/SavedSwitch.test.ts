import { error } from '#/core/ServiceHub'
import { SavedSwitch } from './SavedSwitch'

test('a switch turns once it may, saves one turn at a time, and turns back when that fails', async () => {
  const told = jest.spyOn(error, 'perform').mockResolvedValue(undefined)
  const save = jest.fn().mockResolvedValue(undefined)
  const turned = new SavedSwitch({ save, mayTurn: isOn => isOn })
  await Promise.all([turned.turn(true), turned.turn(true)])
  await turned.turn(false)
  expect([turned.isOn, save.mock.calls]).toEqual([true, [[true]]])

  const refused = new SavedSwitch({ save: () => Promise.reject('no') }, true)
  const saving = refused.turn(false)
  expect(refused.isOn).toBe(false)
  await saving
  expect([refused.isOn, told.mock.calls]).toEqual([true, [['no']]])
})
