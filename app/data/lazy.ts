/** Lazy value: created on the first call, then cached. */
export function lazy<T>(make: () => T): () => T {
  let made: { value: T } | undefined
  return () => {
    made ??= { value: make() }
    return made.value
  }
}

/** Lazy async value. Calls during the loading share it; after a failure the next call retries. */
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
