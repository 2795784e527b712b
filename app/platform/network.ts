import NetInfo from '@react-native-community/netinfo'

export const network = {
  /** Tells now and at each change whether the device has a connection. */
  onChange(heard: (connected: boolean) => void) {
    // Left alone, an iPhone asks an outside server every minute whether it answers.
    NetInfo.configure({ reachabilityShouldRun: () => false })
    return NetInfo.addEventListener(({ isConnected }) => {
      // Not known yet is no reason to refuse a request.
      if (isConnected !== null) heard(isConnected)
    })
  },
}
