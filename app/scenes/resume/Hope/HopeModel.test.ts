import { nav, toast } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { flushPromises } from '#/testing/flushPromises'
import { server } from '#/testing/server'
import type { HopeRecord } from '#contract'
import { HopeModel } from './HopeModel'

test('HopeModel keeps a place that was chosen before the own location is known', async () => {
  const model = new HopeModel({ title: '' })
  model.open()
  model.cityKey = ['270008', '', '']
  await flushPromises()
  expect(model.cityKey).toEqual(['270008', '', ''])
})

test('HopeModel updates a new job wish whose creation got no reply, and adds no second one', async () => {
  appModel.user = { _id: 'me', phone: '81' }
  const told = jest.spyOn(toast, 'show').mockImplementation()
  const closed = jest.fn()
  jest.spyOn(nav, 'of').mockReturnValue({ isOpen: true, ok: jest.fn(), cancel: closed })
  // A wish for any kind of work is kept.
  const items: Partial<HopeRecord>[] = [{ _id: 'any', position: '' }]
  server.answers['/api/hope/list'] = () => ({ items })
  server.answers['/api/hope/add'] = ({ data }: { data: HopeRecord }) => {
    items.push({ ...data, _id: 'new' })
    return new Error('no line')
  }
  server.answers['/api/hope/update'] = ({ id, data }: { id: string; data: HopeRecord }) => {
    items.splice(1, 1, { ...data, _id: id })
  }
  const upsertHope = jest.fn()
  const model = new HopeModel({ title: '', mod: 'resume', resumeModel: { upsertHope, removeHope: jest.fn() } })
  Object.assign(model, { positionKey: '0101', cityKey: ['130001', '', ''], skills: [{ key: 's', value: '' }] })
  await model.onSavePress()
  told.mockClear()
  model.setPosition({ key: '0103' })
  model.skills = [{ key: 't', value: '' }]
  await model.onSavePress()
  expect([told.mock.calls, closed.mock.calls.length]).toEqual([[], 1])
  expect(items.map(({ position }) => position)).toEqual(['', '0103'])
  expect(upsertHope).toHaveBeenCalledWith(expect.objectContaining({ _id: 'new', position: '0103' }))
  // The form is still open, as that save was late and its user has corrected the position once more.
  model.setPosition({ key: '0104' })
  model.skills = [{ key: 'u', value: '' }]
  await model.onSavePress()
  expect(items.map(({ position }) => position)).toEqual(['', '0104'])
})
