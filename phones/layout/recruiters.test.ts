/** @jest-environment ./phones/layout/environment.js */
import { startService } from '../service'
import { layoutFaults } from './scenes'

test('on small phones, no button of recruiters is out of reach and no field below the keyboard', async () => {
  const service = await startService()
  expect(await layoutFaults(service, '819000000002', true)).toEqual([])
})
