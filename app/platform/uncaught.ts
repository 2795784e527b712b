interface Hermes {
  enablePromiseRejectionTracker?: (options: {
    allRejections: boolean
    onUnhandled: (id: number, failure: unknown) => void
  }) => void
}

/**
 * Global handler of uncaught errors and unhandled rejections, which must not crash the app. In development the platform
 * also shows them.
 */
export const onUncaught = (listener: (failure: unknown) => void) => {
  const former = ErrorUtils.getGlobalHandler()
  ErrorUtils.setGlobalHandler((failure, isFatal) => {
    listener(failure)
    former(failure, __DEV__ && isFatal)
  })
  if (__DEV__) return
  const { HermesInternal } = globalThis as { HermesInternal?: Hermes }
  HermesInternal?.enablePromiseRejectionTracker?.({
    allRejections: true,
    onUnhandled: (_, failure) => listener(failure),
  })
}
