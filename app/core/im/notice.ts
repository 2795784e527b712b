import { delay } from 'es-toolkit/promise/delay'
import { codeOf } from '#/core/error/CustomError'
import { error } from '#/core/error/error'
import { net } from '#/core/net/NetClient'
import { signedIn } from '#/core/state/session'

/** After so long a notice goes out again of which nobody knows whether the server has heard. */
const PAUSES = [3000, 30_000]
const isUnheard = (failure: unknown) => [undefined, 999].some(code => code === codeOf(failure))

/** The last notice to each person: a former one has nothing more to tell. */
const newest = new Map<string, object>()

/** Tells the other person's phone of a message, by a notice of the server. */
export const sendNotice = async (to: string, toMsg: string, fromMsg: string) => {
  const me = signedIn()
  const notice = { to, toMsg, fromMsg }
  newest.set(to, notice)
  const isDue = () => signedIn() === me && newest.get(to) === notice
  const send = () => net.post('/api/message/push', notice, false)
  for (const pause of PAUSES) {
    try {
      return void (await send())
    } catch (failure) {
      if (!isUnheard(failure)) return error.perform(failure)
    }
    await delay(pause)
    if (!isDue()) return
  }
  await send().catch(error.perform)
}
