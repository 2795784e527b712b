import { undrawn } from './scenes'
import { startService } from './service'

test('every scene of recruiters loads and draws', async () => {
  const service = await startService()
  expect(await undrawn(service, '819000000002', true)).toEqual([])
  await service.stop()
})
