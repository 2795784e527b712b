import { phone } from '#/platform/phone'
import { NetworkError } from '#/platform/sendRequest'

let leftAt = Number.NEGATIVE_INFINITY
/** Settles once the app is in front again; nothing while it is. */
let away: PromiseWithResolvers<void> | undefined
phone.onActivity(state => {
  if (state === 'active') {
    away?.resolve()
    away = undefined
    return
  }
  // On its way into the background an iPhone's app is inactive first.
  leftAt = performance.now()
  away ??= Promise.withResolvers()
})

/**
 * A retry: an iPhone closes the connections of an app in the background, as during a call or with a locked screen. It
 * waits until the app is in front again, as the line may be gone for as long as the phone lies aside.
 */
export const retryAfterSuspend = async <Result>(send: () => Promise<Result>) => {
  const from = performance.now()
  try {
    return await send()
  } catch (failure) {
    if (!(failure instanceof NetworkError) || leftAt < from) throw failure
    await away?.promise
    return send()
  }
}
