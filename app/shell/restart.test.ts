import { Dimensions, NativeModules } from 'react-native'
import { onActivity, restartForTypeSize } from './restart'

test('letters of another size come with a new start, once the person has been to the settings', async () => {
  const restart = jest.fn()
  NativeModules.RNRestart = { restart }
  const setTo = (fontScale: number) => {
    const screen = { ...Dimensions.get('window'), fontScale }
    Dimensions.set({ window: screen, screen })
  }
  restartForTypeSize()
  setTo(1.3)
  expect(restart).not.toHaveBeenCalled()
  onActivity('background')
  setTo(1.3)
  expect(restart).not.toHaveBeenCalled()
  setTo(1.5)
  onActivity('active')
  expect(restart).toHaveBeenCalledTimes(1)
})
