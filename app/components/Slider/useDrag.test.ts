import { renderHook } from '@testing-library/react-native'
import type { GestureResponderEvent } from 'react-native'
import { useDrag } from './useDrag'

test('useDrag() keeps the touch, which Android would give to the scrolling list around it', async () => {
  const onMove = jest.fn()
  const { result } = await renderHook(() => useDrag({ onMove }))
  const at = (pageX: number) => ({ nativeEvent: { pageX } }) as GestureResponderEvent
  expect(result.current.onResponderGrant?.(at(10))).toBe(true)
  result.current.onResponderMove?.(at(35))
  expect(onMove).toHaveBeenCalledWith(25)
  expect(result.current.onResponderTerminationRequest?.(at(35))).toBe(false)
})
