import type { onUncaught as phone } from './uncaught'

export const onUncaught: typeof phone = listener => {
  addEventListener('error', ({ error }) => listener(error))
  addEventListener('unhandledrejection', ({ reason }) => listener(reason))
}
