import { act, render, screen } from '@testing-library/react-native'
import { Text } from 'react-native'
import { Layer } from '#/core/feedback/Layer'
import { JustShown } from './JustShown'

test('nothing lies over a screen that was seen below a sheet', async () => {
  const draw = (hasSheet: boolean) => (
    <>
      <JustShown />
      {hasSheet && (
        <Layer label="入职时间">
          <Text>2026年</Text>
        </Layer>
      )}
    </>
  )
  await render(draw(true))
  await act(() => new Promise(done => setTimeout(done, 350)))
  await screen.rerender(draw(false))
  expect(screen.toJSON()).toBeNull()
})
