import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native'
import { SheetHost } from '#/components/BottomSheet/SheetHost'
import { acceptsPresses } from '#/testing/acceptsPresses'
import { askWhatToShow } from './ShareSwitches'

test('askWhatToShow() returns the switches on 确定, and undefined on 取消 or a press outside', async () => {
  await render(<SheetHost />)
  const answer = async (button: () => Parameters<typeof fireEvent.press>[0]) => {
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
    await screen.findByText('姓名')
    await acceptsPresses()
    await fireEvent.press(screen.getByText('姓名'))
    await fireEvent.press(button())
    await waitFor(() => expect(told).toHaveBeenCalled())
    // The next sheet opens after this one has gone.
    await waitFor(() => expect(screen.queryByText('姓名')).toBeNull())
    return told.mock.calls
  }
  expect(await answer(() => screen.getByText('确定'))).toEqual([[{ name: false, avatar: true }]])
  expect(await answer(() => screen.getByText('取消'))).toEqual([[undefined]])
  // A press beside the sheet.
  expect(await answer(() => screen.getByLabelText('关闭'))).toEqual([[undefined]])
})
