import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native'
import { SheetHost } from '#/components/BottomSheet/SheetHost'
import { CONST } from '#/core/ServiceHub'
import { acceptsPresses } from '#/testing/acceptsPresses'
import { type AvatarQuestion, DefaultAvatar } from './DefaultAvatar'

jest.mock('#/components/CacheImage/CacheImage', () => ({ CacheImage: 'CacheImage' }))

test.each<[AvatarQuestion, readonly string[]]>([
  [{}, CONST.DEFAULT_AVATAR_V2],
  [{ sex: 'F' }, CONST.DEFAULT_AVATAR_V2.slice(0, 12)],
  [{ sex: 'M' }, CONST.DEFAULT_AVATAR_V2.slice(12)],
  [{ type: 'hr', sex: 'M' }, CONST.DEFAULT_HR_AVATAR_V2],
])('DefaultAvatar.ask(%j) offers the avatars of that kind, and resolves with the chosen one', async (question, ids) => {
  const answered = jest.fn()
  await render(<SheetHost />)
  await act(async () => void DefaultAvatar.ask(question).then(answered))
  expect(screen.getAllByLabelText(/^头像\d/)).toHaveLength(ids.length)
  await acceptsPresses()
  await fireEvent.press(screen.getByLabelText('头像2'))
  await waitFor(() => expect(answered).toHaveBeenCalledWith(ids[1]))
  expect(screen.queryByTestId('avatars')).toBeNull()
})

test('DefaultAvatar.ask() resolves with undefined if the sheet is closed', async () => {
  const answered = jest.fn()
  await render(<SheetHost />)
  await act(async () => void DefaultAvatar.ask().then(answered))
  await acceptsPresses()
  await fireEvent.press(screen.getByLabelText('关闭'))
  await waitFor(() => expect(answered).toHaveBeenCalledWith(undefined))
})
