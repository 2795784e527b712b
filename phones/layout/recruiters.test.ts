/** @jest-environment ./phones/layout/environment.js */
import { startService } from '../service'
import { layoutFaults } from './scenes'

test('on small phones, recruiters reach every button, and see what they write', async () => {
  const service = await startService()
  expect(await layoutFaults(service, '819000000002', true)).toEqual([])
})
