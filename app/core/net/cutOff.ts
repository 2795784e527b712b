import { NoReply } from '#/platform/exchange'
import { phone } from '#/platform/phone'

let leftAt = Number.NEGATIVE_INFINITY
phone.onActivity(state => {
  if (state !== 'active') leftAt = performance.now()
})

/** An iPhone cuts the lines of an app that it puts to sleep: what a call or a locked screen has cut off is sent anew. */
export const thoughCutOff = async <Result>(send: () => Promise<Result>) => {
  const from = performance.now()
  try {
    return await send()
  } catch (failure) {
    if (!(failure instanceof NoReply) || leftAt < from) throw failure
    return send()
  }
}
