import { NoReply } from '#/platform/exchange'
import { phone } from '#/platform/phone'

let leftAt = Number.NEGATIVE_INFINITY
phone.onActivity(state => {
  if (state !== 'active') leftAt = performance.now()
})

/** A retry: an iPhone closes the connections of an app in the background, as during a call or with a locked screen. */
export const thoughCutOff = async <Result>(send: () => Promise<Result>) => {
  const from = performance.now()
  try {
    return await send()
  } catch (failure) {
    if (!(failure instanceof NoReply) || leftAt < from) throw failure
    return send()
  }
}
