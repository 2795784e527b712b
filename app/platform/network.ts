import NetInfo from '@react-native-community/netinfo'

export const network = {
  /** Calls back now and after each change of the connection. */
  onChange(listener: (connected: boolean) => void) {
    // By default iPhones ping an external server every minute.
    NetInfo.configure({ reachabilityShouldRun: () => false })
    return NetInfo.addEventListener(({ isConnected }) => {
      // An unknown state must not block requests.
      if (isConnected !== null) listener(isConnected)
    })
  },
}
