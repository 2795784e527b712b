export const network = {
  /** Tells now and at each change whether the device has a connection. */
  onChange(heard: (connected: boolean) => void) {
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
