import { Log } from '#/core/log/Log'
import { net } from '#/core/net/NetClient'
import type { PathOf, Sent } from '#contract'

/** Tells the server something and goes on: nobody sees that it runs, or that it failed. */
export const tell = <Path extends PathOf<'POST'>>(path: Path, body: Sent<'POST', Path>) =>
  net.post(path, body, false).then(
    () => {},
    failure => Log.error(path, failure),
  )
