// What every unit test finds: a phone that keeps things in memory, and a server that answers as the test says.
jest.mock('@react-native-async-storage/async-storage', () =>
  require('@react-native-async-storage/async-storage/jest/async-storage-mock'),
)
jest.mock('react-native-safe-area-context', () => require('react-native-safe-area-context/jest/mock').default)
jest.mock('#/platform/http', () => require('#/testing/server'))
jest.mock('#/platform/network', () => ({ network: { onChange: () => () => {} } }))
jest.mock('#/platform/device', () => ({
  device: { version: '1.0.0', uniqueId: async () => 'device', manufacturer: '', isEmulator: false },
}))
// By default the library waits a second for what comes: too short a timeout on a busy machine.
jest.mock('@testing-library/react-native', () => {
  const library = jest.requireActual('@testing-library/react-native')
  library.configure({ asyncUtilTimeout: 60000 })
  // It presses all things at one point, where a second press would be taken for a double tap.
  const { press } = library.fireEvent
  let pageX = 0
  library.fireEvent.press = (instance, event) => {
    pageX += 100
    return press(instance, event ?? { nativeEvent: { pageX } })
  }
  return library
})

require('mobx').configure({ enforceActions: 'never' })

// The app's own log would bury what a test has to say.
const { log } = console
console.log = (...values) => /^\[(DEBUG|INFO|WARN|ERROR)\] /.test(values[0]) || log(...values)
