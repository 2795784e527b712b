/** Deduplicates calls in flight: calls with the same arguments share one promise. */
export function dedupe<Args extends unknown[], T>(work: (...args: Args) => Promise<T>): (...args: Args) => Promise<T> {
  const running = new Map<string, Promise<T>>()
  return (...args) => {
    const key = JSON.stringify(args)
    const result = running.get(key) ?? work(...args).finally(() => running.delete(key))
    running.set(key, result)
    return result
  }
}
