import { act, render, screen } from '@testing-library/react-native'
import { Text } from 'react-native'
import { AppModal } from '#/core/feedback/AppModal'
import { NewScreenShield } from './NewScreenShield'

test('NewScreenShield does not cover a screen that was already visible below a sheet', async () => {
  const draw = (hasSheet: boolean) => (
    <>
      <NewScreenShield />
      {hasSheet && (
        <AppModal label="入职时间">
          <Text>2026年</Text>
        </AppModal>
      )}
    </>
  )
  await render(draw(true))
  await act(() => new Promise(done => setTimeout(done, 350)))
  await screen.rerender(draw(false))
  expect(screen.toJSON()).toBeNull()
})
