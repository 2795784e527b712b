import { net, toast } from '#/core/ServiceHub'
import type { PathOf, RequestOf } from '#contract'

/** Paths that tell how often something may still be done. */
type Quota = Extract<PathOf<'POST'>, `/api/userAccessLog/${string}`>

/** How often a person may still do something; what the server has to say of it is shown. */
export const fetchRemainingUses = async (path: Quota, asked: RequestOf<'POST', Quota>, waiting = true) => {
  const { count, message } = await net.post(path, asked, waiting)
  if (message) toast.show(message)
  return count
}
