import { act, fireEvent, render, screen } from '@testing-library/react-native'
import { pictures } from '#/components/CacheImage/pictures'
import { Commercial } from './Commercial'
import { CommercialPopUp } from './CommercialPopUp'

jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useIsFocused: () => true,
}))

test('CommercialPopUp ignores presses just after it appears, which were meant for the page below', async () => {
  jest.useFakeTimers()
  jest.spyOn(pictures, 'get').mockReturnValue({ url: 'week', size: { width: 4, height: 3 } })
  const model = new Commercial({ key: '$homepageC', flag: 'showHomepageC' })
  Object.assign(model, { item: { image: 'week', title: '求职周' }, isShown: true })
  const opened = jest.spyOn(model, 'onPress').mockImplementation()
  const press = () => fireEvent.press(screen.getByRole('button', { name: '求职周' }))
  const wait = (time: number) => act(async () => void jest.advanceTimersByTime(time))

  await render(<CommercialPopUp model={model} />)
  await wait(200)
  await press()
  expect(opened).not.toHaveBeenCalled()
  await wait(200)
  await press()
  expect(opened).toHaveBeenCalledTimes(1)
})
