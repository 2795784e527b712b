import { log, net } from '#/core/ServiceHub'
import type { PathOf, Sent } from '#contract'

/** Tells the server something and goes on: nobody sees that it runs, or that it failed. */
export const tell = <Path extends PathOf<'POST'>>(path: Path, body: Sent<'POST', Path>) =>
  net.post(path, body, false).then(
    () => {},
    failure => log.error(path, failure),
  )
