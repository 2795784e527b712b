import { faults } from './scenes'
import { startService } from './service'

test('every screen of seekers renders, is accessible, and cannot be swiped away with unsaved input', async () => {
  const service = await startService()
  expect(await faults(service, '819000000001', false)).toEqual([])
})
