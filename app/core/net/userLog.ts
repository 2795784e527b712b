import type { RequestOf } from '#contract'
import { net } from './NetClient'

/** Tells the server which page a person has reached; without an entry it tells nothing. */
export const recordUserLog = async ({ param }: { param?: RequestOf<'POST', '/api/recordUserLog/add'> }) =>
  param ? net.post('/api/recordUserLog/add', param, false) : null
