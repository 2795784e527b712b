import { network } from '#/platform/network'
import { phone } from '#/platform/phone'

/** Time within which a phone that returns to the app finds its connection again. */
const RETURN_MS = 3000

/** Resolves some time after the return to the foreground; undefined once it has. */
let returned: PromiseWithResolvers<void> | undefined
let timer: ReturnType<typeof setTimeout> | undefined
phone.onActivity(state => {
  clearTimeout(timer)
  if (state === 'background') returned ??= Promise.withResolvers()
  if (state !== 'active') return
  timer = setTimeout(() => {
    returned?.resolve()
    returned = undefined
  }, RETURN_MS)
})

/**
 * Waits for a missing connection, if its absence means little: phones report none in the background, and for a moment
 * after the return.
 */
export const connectionAfterReturn = async () => {
  if (!returned) return
  const { promise: connected, resolve } = Promise.withResolvers<void>()
  const stop = network.onChange(isThere => isThere && resolve())
  await Promise.race([connected, returned.promise])
  stop()
}
