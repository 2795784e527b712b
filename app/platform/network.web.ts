import type { network as phone } from './network'

export const network: typeof phone = {
  onChange(listener) {
    const notify = () => listener(navigator.onLine)
    notify()
    addEventListener('online', notify)
    addEventListener('offline', notify)
    return () => {
      removeEventListener('online', notify)
      removeEventListener('offline', notify)
    }
  },
}
