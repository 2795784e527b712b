import { fireEvent, render, screen, waitFor } from '@testing-library/react-native'
import { net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { server } from '#/testing/server'
import { FriendDetail } from './FriendDetail'

test.each([
  ['拒绝好友申请', 'ignore'],
  ['通过好友申请', 'agree'],
])('FriendDetail: "%s" answers a friend request', async (words, status) => {
  net.cookie = 'session'
  appModel.user = { _id: 'me' }
  const friend = { _id: 'r', applyUser: 'peer', user: 'me', status: 'apply' }
  server.answers['/api/user/friendDetail'] = { employee: { _id: 'peer' }, hope: { items: [] }, friend, care: {} }
  await render(<FriendDetail id="peer" />)
  await fireEvent.press(await screen.findByText(words))
  const change = ['PUT /api/friend/update', { id: 'r', data: { status } }]
  await waitFor(() => expect(server.sent).toContainEqual(change))
})
