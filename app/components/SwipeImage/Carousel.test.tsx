import { fireEvent, render, screen } from '@testing-library/react-native'
import { Dimensions, ScrollView, View } from 'react-native'
import { registerModal, unregisterModal } from '#/core/feedback/Toast'
import { motion } from '#/platform/motion'
import { phone } from '#/platform/phone'
import { Carousel } from './Carousel'

const banner = { top: 100 }
const scrollTo = jest.fn()
const measureInWindow = (answer: (...box: number[]) => void) => answer(0, banner.top, 390, 150)
Object.assign(ScrollView.prototype, { scrollTo, measureInWindow })

const modal = Symbol('modal')
const isInBackground = jest.spyOn(phone, 'isInBackground')

test.each<[string, begin: () => unknown, end: () => unknown]>([
  ['under a finger', () => touch('touchStart'), () => touch('touchEnd')],
  ['in the background', () => isInBackground.mockReturnValue(true), () => isInBackground.mockReturnValue(false)],
  ['behind a modal', () => registerModal(modal), () => unregisterModal(modal)],
  ['with reduced motion', () => (motion.isReduced = true), () => (motion.isReduced = false)],
  ['out of sight', () => (banner.top = Dimensions.get('window').height), () => (banner.top = 100)],
])('Carousel does not turn %s, and goes on afterwards', async (_, begin, end) => {
  jest.useFakeTimers()
  await render(<Carousel pages={['a', 'b']} width={390} draw={at => <View testID={`page ${at}`} />} />)
  const turnsAfter = async (step: () => unknown) => {
    await step()
    scrollTo.mockClear()
    jest.advanceTimersByTime(5000)
    return scrollTo.mock.calls.length
  }
  expect([await turnsAfter(begin), await turnsAfter(end)]).toEqual([0, 1])
})

const touch = (kind: 'touchStart' | 'touchEnd') => fireEvent(screen.getByTestId('page 1'), kind)
