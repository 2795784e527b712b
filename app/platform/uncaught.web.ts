/** Hears what nobody has caught. */
export const onUncaught = (heard: (failure: unknown) => void) => {
  addEventListener('error', ({ error }) => heard(error))
  addEventListener('unhandledrejection', ({ reason }) => heard(reason))
}
