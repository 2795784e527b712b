import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native'
import { AskedSheet } from '#/components/BottomSheet/AskedSheet'
import { askWhatToShow } from './ShareSwitches'

test('a shared picture shows what the person has left on; whoever gives up shares none', async () => {
  await render(<AskedSheet />)
  const answer = async (button: string) => {
    const told = jest.fn()
    await act(async () => {
      void askWhatToShow({
        title: '分享',
        lines: [
          ['name', '姓名'],
          ['avatar', '头像'],
        ],
        chosen: { name: true, avatar: true },
        translate: text => text,
      }).then(told)
    })
    await waitFor(() => expect(screen.getByTestId('sheet')).toHaveStyle({ pointerEvents: 'auto' }))
    await fireEvent.press(screen.getByText('姓名'))
    await fireEvent.press(screen.getByText(button))
    await waitFor(() => expect(told).toHaveBeenCalled())
    return told.mock.calls
  }
  expect([await answer('确定'), await answer('取消')]).toEqual([[[{ name: false, avatar: true }]], [[undefined]]])
})
