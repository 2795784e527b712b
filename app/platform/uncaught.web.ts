import type { onUncaught as phone } from './uncaught'

export const onUncaught: typeof phone = heard => {
  addEventListener('error', ({ error }) => heard(error))
  addEventListener('unhandledrejection', ({ reason }) => heard(reason))
}
