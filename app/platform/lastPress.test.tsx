import { act, fireEvent, render, screen } from '@testing-library/react-native'
import { lastPress } from './lastPress'
import { Press } from './press'

beforeEach(() => jest.useFakeTimers())
afterEach(() => {
  jest.useRealTimers()
  lastPress.forget()
})

const button = {}
const at = { x: 200, y: 800 }
/** A press at this point, after some milliseconds. */
const press = (later = 0) => ({ ...at, time: performance.now() + later })

test.each([
  ['on another button after 300 ms is dropped', 300, 0, { id: {}, words: '提交审核' }, true],
  ['on the same button with a new text after 700 ms is dropped', 700, 0, { id: button, words: '发布职位' }, true],
  ['on an empty place after 300 ms is dropped', 300, 0, undefined, true],
  ['on the same button after 100 ms is accepted', 100, 0, { id: button, words: '下一步' }, false],
  ['on the same button with another number is accepted', 300, 0, { id: button, words: '下一步 2' }, false],
  ['on another button after 1.1 s is accepted', 1100, 0, { id: {}, words: '提交审核' }, false],
  ['on another button 40 px away is accepted', 300, 40, { id: {}, words: '提交审核' }, false],
])('lastPress: a second press %s', (_, later, aside, found, isDoubled) => {
  lastPress.note(press(), { id: button, words: '下一步' })
  expect(lastPress.isDoubledBy({ ...press(later), x: at.x + aside }, () => found)).toBe(isDoubled)
})

/** Another button of the same series each time. */
const removal = () => ({ id: {}, words: 'Excel', series: 'remove' })
test.each([
  ['another button of the same series', 300, 400, removal(), { ...removal(), words: 'Tea ceremony' }],
  ['a field', 300, 400, { id: {}, words: '继续沟通' }, { id: {}, words: '', isField: true }],
  ['a button of another series', 950, 1100, removal(), { ...removal(), series: 'follow' }],
  ['a button with the same text, but no series,', 950, 1100, { id: {}, words: '发送' }, { id: {}, words: '发送' }],
])('lastPress: a second press on %s is dropped after %d ms, accepted after %d', (_, dropped, heard, before, found) => {
  lastPress.note(press(), before)
  const isDoubled = [dropped, heard].map(later => lastPress.isDoubledBy(press(later), () => found))
  expect(isDoubled).toEqual([true, false])
})

test.each([
  ['until a pause', [300, 600, 900, 1200, 1500], 1950, false],
  ['for two seconds at most', [300, 600, 900, 1200, 1500, 1800], 2100, false],
  ['for longer if the next button publishes', [300, 600, 900, 1200, 1500, 1800, 2100, 2400], 2850, true],
])('lastPress drops repeated presses %s', (_, dropped, heard, isFinal) => {
  lastPress.note(press(), { id: button, words: '关闭职位' })
  const isDropped = (later: number) => {
    const next = press(later)
    const isDoubled = lastPress.isDoubledBy(next, () => ({ id: {}, words: '发布职位', isFinal }))
    if (isDoubled) lastPress.goesOn(next)
    return isDoubled
  }
  expect([...dropped, heard].filter(isDropped)).toEqual(dropped)
})

test('lastPress: a press right after the end of an action counts as a double tap', async () => {
  lastPress.note(press(), { id: button, words: '关闭职位' })
  const noteEnd = lastPress.follow()
  jest.advanceTimersByTime(3000)
  noteEnd()
  expect(lastPress.isDoubledBy(press(500), () => ({ id: button, words: '发布职位' }))).toBe(true)
})

test('on a phone, Press drops the second half of a double tap, but no press of a screen reader', async () => {
  const heard: string[] = []
  const button = (name: string) => <Press accessibilityLabel={name} onPress={() => heard.push(name)} />
  await render(
    <>
      {button('确定')}
      {button('提交审核')}
    </>,
  )
  const press = (name: string, pageY: number) =>
    fireEvent.press(screen.getByLabelText(name), { nativeEvent: { pageX: 300, pageY } })
  await press('确定', 700)
  await press('确定', 700)
  await press('提交审核', 705)
  expect(heard).toEqual(['确定', '确定'])
  await fireEvent(screen.getByLabelText('提交审核'), 'press')
  await press('提交审核', 600)
  await press('确定', 600)
  await act(() => jest.advanceTimersByTime(1100))
  await press('确定', 600)
  expect(heard).toEqual(['确定', '确定', '提交审核', '提交审核', '确定'])
})
