/** Lazy value: created on the first call, then cached. */
export function lazy<T>(make: () => T): () => T {
  let made: { value: T } | undefined
  return () => {
    made ??= { value: make() }
    return made.value
  }
}

/**
 * Lazy async value. Calls during the loading share it; after a failure the next call retries. `loaded` is the value if it
 * is there already.
 */
export function loadOnce<T>(load: () => Promise<T>): (() => Promise<T>) & { readonly loaded?: T } {
  let loading: Promise<T> | undefined
  const once: (() => Promise<T>) & { loaded?: T } = () => {
    loading ??= load().then(
      value => {
        once.loaded = value
        return value
      },
      failure => {
        loading = undefined
        throw failure
      },
    )
    return loading
  }
  return once
}
