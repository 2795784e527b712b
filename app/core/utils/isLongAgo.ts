/** Milliseconds after which words such as "just now" are no longer true, and others will have done something. */
const LONG = 10 * 60_000

/** By the clock, which goes on while a phone sleeps; it may be set either way. */
export const isLongAgo = (time: number) => Math.abs(Date.now() - time) > LONG
