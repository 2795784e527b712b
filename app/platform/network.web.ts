import type { network as phone } from './network'

export const network: typeof phone = {
  onChange(heard) {
    const tell = () => heard(navigator.onLine)
    tell()
    addEventListener('online', tell)
    addEventListener('offline', tell)
    return () => {
      removeEventListener('online', tell)
      removeEventListener('offline', tell)
    }
  },
}
