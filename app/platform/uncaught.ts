interface Hermes {
  enablePromiseRejectionTracker?: (options: {
    allRejections: boolean
    onUnhandled: (id: number, failure: unknown) => void
  }) => void
}

/**
 * Hears what nobody has caught. It costs what was being done, as in a browser, and not the app; while that is being
 * developed, the platform's own display of it stays.
 */
export const onUncaught = (heard: (failure: unknown) => void) => {
  const former = ErrorUtils.getGlobalHandler()
  ErrorUtils.setGlobalHandler((failure, isFatal) => {
    heard(failure)
    former(failure, __DEV__ && isFatal)
  })
  if (__DEV__) return
  const { HermesInternal } = globalThis as { HermesInternal?: Hermes }
  HermesInternal?.enablePromiseRejectionTracker?.({ allRejections: true, onUnhandled: (_, failure) => heard(failure) })
}
