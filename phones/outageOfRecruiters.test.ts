import { deadEnds } from './outage'
import { startService } from './service'

// One system is enough, as both render the same.
const onIos = process.env.EXPO_OS === 'ios' ? test : test.skip

onIos('every screen of recruiters can be reloaded after a failure of the server', async () => {
  const service = await startService()
  expect(await deadEnds(service, '819000000002', true)).toEqual([])
})
