import { undrawn } from './scenes'
import { startService } from './service'

test('every scene of seekers loads and draws', async () => {
  const service = await startService()
  expect(await undrawn(service, '819000000001', false)).toEqual([])
  await service.stop()
})
