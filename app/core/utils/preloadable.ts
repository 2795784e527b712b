import { failureKind } from '#/core/error/failureKind'

/** Time during which a preloaded reply is fresh. */
const FRESH_MS = 20_000
/** Impatient presses within this time share a request. */
const REPEATED_MS = 2000

interface Early<Reply> {
  query: string
  reply: Promise<Reply>
  askedAt: number
}

/** A request that may be sent before the screen that needs the reply exists. */
export const preloadable = <Query extends unknown[], Reply>(ask: (...query: Query) => Promise<Reply>) => {
  let early: Early<Reply> | undefined
  /** The request that was sent ahead, if it is the same one and not older than this. */
  const known = (query: Query, maxAge: number) =>
    early?.query === JSON.stringify(query) && Math.abs(Date.now() - early.askedAt) < maxAge ? early : undefined
  return {
    ahead(...query: Query) {
      if (known(query, REPEATED_MS)) return
      const asked = { query: JSON.stringify(query), reply: ask(...query), askedAt: Date.now() }
      early = asked
      // The screen sends the request again, unless the server has refused it.
      asked.reply.catch(failure => {
        if (early === asked && failureKind(failure) !== 'refused') early = undefined
      })
    },
    /** The pending or fresh reply to the same request, once; otherwise undefined. */
    taken(...query: Query) {
      const asked = known(query, FRESH_MS)
      early = undefined
      return asked?.reply
    },
  }
}
