/**
 * Loads on the first call and keeps the result. Calls made while it loads share it; after a failure the next call tries
 * again.
 */
export function once<T>(load: () => Promise<T>): () => Promise<T> {
  let loading: Promise<T> | undefined
  return () => {
    loading ??= load().catch(failure => {
      loading = undefined
      throw failure
    })
    return loading
  }
}

/** Calls with the same arguments share one piece of work while it is under way. */
export function joined<Args extends unknown[], T>(work: (...args: Args) => Promise<T>): (...args: Args) => Promise<T> {
  const running = new Map<string, Promise<T>>()
  return (...args) => {
    const key = JSON.stringify(args)
    const result = running.get(key) ?? work(...args).finally(() => running.delete(key))
    running.set(key, result)
    return result
  }
}
