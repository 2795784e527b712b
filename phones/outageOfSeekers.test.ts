import { deadEnds } from './outage'
import { startService } from './service'

// One system is enough, as both render the same.
const onIos = process.env.EXPO_OS === 'ios' ? test : test.skip

onIos('every scene of seekers has a way on while the server is away', async () => {
  const service = await startService()
  expect(await deadEnds(service, '819000000001', false)).toEqual([])
})
