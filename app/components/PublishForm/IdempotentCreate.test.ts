import { server } from '#/testing/server'
import { IdempotentCreate } from './IdempotentCreate'

const sent = {
  name: '电话客服',
  boss: 'b',
  station: '',
  persons: '3',
  location: { lat: '35.1', lng: '139.2' },
  distance: '900.00',
}

test.each([
  [
    'updates the record that it had created',
    { _id: 'p', name: '电话客服', boss: 'b', persons: 3, location: { lat: 35.2, lng: 139.2 }, distance: '0.00' },
    'p',
  ],
  ['creates a record if the one of the same name differs', { ...sent, _id: 'p', persons: '5' }, undefined],
  [
    'creates a record if the same one is weeks old',
    { ...sent, _id: 'p', createAt: '2020-01-01T00:00:00.000Z' },
    undefined,
  ],
])('IdempotentCreate.save() after a lost reply %s', async (_, found, id) => {
  server.answers['/api/position/listByProfile'] = { items: [found], totalItems: 1 }
  const added = new IdempotentCreate('position')
  const lost = added.save(sent, () => Promise.reject(new Error('no answer')))
  await expect(lost).rejects.toThrow()
  const send = jest.fn()
  await added.save(sent, send)
  expect(send).toHaveBeenCalledWith(id)
})
