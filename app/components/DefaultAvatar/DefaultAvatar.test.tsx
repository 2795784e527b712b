import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native'
import { createRef } from 'react'
import { CONST } from '#/core/CONST'
import { DefaultAvatar } from './DefaultAvatar'

jest.mock('#/components/CacheImage/CacheImage', () => ({ CacheImage: 'CacheImage' }))

const offered = async (type: string | undefined, sex: string | undefined, onSelectAvatar = jest.fn()) => {
  const sheet = createRef<DefaultAvatar>()
  await render(<DefaultAvatar ref={sheet} type={type} onSelectAvatar={onSelectAvatar} />)
  expect(screen.queryByTestId('avatars')).toBeNull()
  await act(async () => sheet.current?.show({ sex }))
  return screen.getAllByLabelText(/^头像/)
}

test.each([
  [undefined, undefined, CONST.DEFAULT_AVATAR_V2],
  [undefined, 'F', CONST.DEFAULT_AVATAR_V2.slice(0, 12)],
  [undefined, 'M', CONST.DEFAULT_AVATAR_V2.slice(12)],
  [DefaultAvatar.avatarType_hr, 'M', CONST.DEFAULT_HR_AVATAR_V2],
])('type %s for %s', async (type, sex, ids) => {
  const choose = jest.fn()
  expect(await offered(type, sex, choose)).toHaveLength(ids.length)
  await fireEvent.press(screen.getByLabelText('头像1'))
  expect(choose).toHaveBeenCalledWith(ids[0])
  await waitFor(() => expect(screen.queryByTestId('avatars')).toBeNull())
})
