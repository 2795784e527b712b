import { faults } from './scenes'
import { startService } from './service'

test('every scene of seekers draws, names what can be pressed, and is not swiped away while it would ask', async () => {
  const service = await startService()
  expect(await faults(service, '819000000001', false)).toEqual([])
})
