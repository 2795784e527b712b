import { oneAtATime } from './oneAtATime'

/** The second press of a double tap comes within that time. */
const DOUBLE_TAP_MS = 600

/** What a press sets off and must not happen twice: until it has ended, and for a moment after, a further press does nothing. */
export const pressedOnce = <Args extends unknown[]>(work: (...args: Args) => unknown) => {
  const once = oneAtATime()
  return (...args: Args) => once(async () => void (await Promise.all([work(...args), rest()])))
}
const rest = () => new Promise(done => setTimeout(done, DOUBLE_TAP_MS))
