import { act, fireEvent, render, screen } from '@testing-library/react-native'
import { pictures } from '#/components/CacheImage/pictures'
import { Commercial } from './Commercial'
import { CommercialPopUp } from './CommercialPopUp'

jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useIsFocused: () => true,
}))

test('a tap that was meant for the cross does not open the picture that has just come to stand there', async () => {
  jest.useFakeTimers()
  const model = new Commercial({ key: '$homepageC', flag: 'showHomepageC' })
  Object.assign(model, { item: { image: 'week', title: '求职周' }, isShown: true })
  const opened = jest.spyOn(model, 'onPress').mockImplementation()
  const get = jest.spyOn(pictures, 'get').mockReturnValue(undefined)
  const press = () => fireEvent.press(screen.getByRole('button', { name: '求职周' }))
  const wait = (time: number) => act(async () => void jest.advanceTimersByTime(time))

  await render(<CommercialPopUp model={model} />)
  await wait(1000)
  await press()
  get.mockReturnValue({ url: 'week', size: { width: 4, height: 3 } })
  await act(async () => void Object.assign(model, { item: { ...model.item } }))
  await press()
  expect(opened).not.toHaveBeenCalled()
  await wait(1000)
  await press()
  expect(opened).toHaveBeenCalledTimes(1)
})
