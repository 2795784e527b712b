/** Makes a value on the first call and keeps it. */
export function lazy<T>(make: () => T): () => T {
  let made: { value: T } | undefined
  return () => {
    made ??= { value: make() }
    return made.value
  }
}

/**
 * Loads on the first call and keeps the result. Calls made while it loads share it; after a failure the next call tries
 * again.
 */
export function loadOnce<T>(load: () => Promise<T>): () => Promise<T> {
  let loading: Promise<T> | undefined
  return () => {
    loading ??= load().catch(failure => {
      loading = undefined
      throw failure
    })
    return loading
  }
}
