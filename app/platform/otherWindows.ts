/** Other open windows of the app on this device. Phones have none. */
export const otherWindows = {
  /** Called when another window has changed an entry of the device's store. */
  onChange(_listener: (key: string) => unknown) {},
  /** Called when another window has changed this credential. */
  onSecret(_key: string, _listener: () => unknown) {},
}
