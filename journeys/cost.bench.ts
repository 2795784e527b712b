import type { Bench } from '../scripts/bench.ts'
import { slowPhone } from './slowPhone.ts'
import { traffic } from './traffic.ts'

/** What the app loads when it is started again and nothing has changed. */
const startAgain = async (whose: 'seeker' | 'recruiter') => {
  const { page, stop } = await slowPhone(whose)
  const start = () => traffic(() => page.reload())
  // The first one after the sign-in completes what the device keeps.
  await start()
  const loaded = await start()
  await stop()
  return loaded
}

/** What Kivo costs a phone, in figures that a busy machine does not change. */
export default async ({ figure }: Bench) => {
  figure('a seeker starts again, nothing has changed', await startAgain('seeker'), 'KB', 15)
  figure('the same for a recruiter', await startAgain('recruiter'), 'KB', 15)
}
