import type { ChanelRecord } from '#contract'

/** Groups subscriptions by line, in order of appearance. */
export const byLine = (records: readonly Partial<ChanelRecord>[]) => {
  const lines = new Map<string, Partial<ChanelRecord>[]>()
  for (const record of records) {
    const { line = '' } = record
    lines.set(line, [...(lines.get(line) ?? []), record])
  }
  return [...lines].map(([line, entries]) => ({ line, entries }))
}
