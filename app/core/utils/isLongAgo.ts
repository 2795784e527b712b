/** Milliseconds after which "just now" is wrong and others have probably changed something. */
const LONG = 10 * 60_000

/** Uses the wall clock, which also runs while a phone sleeps. It may be set forwards or back. */
export const isLongAgo = (time: number) => Math.abs(Date.now() - time) > LONG
