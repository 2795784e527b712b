interface Hermes {
  enablePromiseRejectionTracker?: (options: {
    allRejections: boolean
    onUnhandled: (id: number, failure: unknown) => void
  }) => void
}

/**
 * Handles uncaught errors and unhandled rejections. They end what was being done and do not crash the app. In development
 * the platform still shows them.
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
