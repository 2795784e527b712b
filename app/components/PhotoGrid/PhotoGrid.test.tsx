import { act, fireEvent, render, screen } from '@testing-library/react-native'
import { PhotoGrid } from './PhotoGrid'
import { PhotoList } from './PhotoList'

// Dragging needs native modules.
jest.mock('react-native-worklets', () => ({ scheduleOnRN: () => {} }))
jest.mock('react-native-reanimated', () => ({
  __esModule: true,
  default: { View: jest.requireActual('react-native').View },
  useSharedValue: (value: unknown) => ({ value }),
  useAnimatedStyle: () => ({}),
  withTiming: (value: number) => value,
}))
const mockDrag = jest.fn()
jest.mock('react-native-gesture-handler', () => ({
  GestureHandlerRootView: jest.requireActual('react-native').View,
  GestureDetector: ({ children }: { children: unknown }) => children,
  usePanGesture: (drag: object) => mockDrag(drag),
}))

test.each([
  ['a locked grid can only be viewed', true, [false, false], ['a', 'b', 'c']],
  ['an editable grid can be added, moved and removed', false, [true, true], ['a', 'c']],
])('PhotoGrid: photos of %s', async (_, isLocked, changes, left) => {
  const photos = new PhotoList(5, ['a', 'b', 'c'])
  const { root } = await render(<PhotoGrid photos={photos} add="last" isLocked={isLocked} />)
  if (root) await fireEvent(root, 'layout', { nativeEvent: { layout: { width: 300 } } })
  screen.getByLabelText('照片2')
  expect([Boolean(screen.queryByText('添加照片')), mockDrag.mock.lastCall?.[0].enabled]).toEqual(changes)
  const remove = screen.queryByLabelText('删除照片2')
  if (remove) await fireEvent.press(remove)
  expect(photos.ids).toEqual(left)
})

test('PhotoGrid shows a placeholder while photos are being chosen, and removing it cancels the choice', async () => {
  const photos = new PhotoList(5, ['a'])
  const { root } = await render(<PhotoGrid photos={photos} add="last" />)
  if (root) await fireEvent(root, 'layout', { nativeEvent: { layout: { width: 300 } } })
  await act(async () => void photos.add(() => new Promise(() => {})))
  expect([screen.queryByText('添加照片'), Boolean(screen.queryByLabelText('上传中'))]).toEqual([null, true])
  await fireEvent.press(screen.getByLabelText('删除照片'))
  screen.getByText('添加照片')
})
