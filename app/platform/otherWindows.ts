/** Other windows of this device in which the app is open. A phone has none. */
export const otherWindows = {
  /** One of them has changed what lies under a key of the device's store. */
  onChange(_listener: (key: string) => unknown) {},
  /** One of them has changed this credential. */
  onSecret(_key: string, _listener: () => unknown) {},
}
