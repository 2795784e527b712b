import { CustomError } from '#/core/error/CustomError'
import { error, net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { server } from '#/testing/server'
import { PublishInformationModel } from './PublishInformationModel'

const mockOk = jest.fn()
jest.mock('#/core/nav/Nav', () => ({ Nav: { of: () => ({ ok: mockOk }) } }))

test('PublishInformationModel asks before a post with only photos or only text is discarded', () => {
  const open = () => new PublishInformationModel()
  const empty = open()
  const photos = open()
  const words = open()
  photos.photos.set(['photo'])
  words.onChangePress('你好')
  expect([empty, photos, words].map(({ exit }) => exit.isHeld)).toEqual([false, true, true])
})

test('PublishInformationModel sends a post only with all photos, and stays open after a failure', async () => {
  appModel.user = { _id: 'me' }
  jest.spyOn(error, 'perform').mockResolvedValue(undefined)
  const form = new PublishInformationModel()
  form.onChangePress(' 你好 ')
  form.photos.set(['a', 'b'])
  const posts = () => server.sent.filter(([call]) => call === 'POST /api/information/add')

  // Simulates a failed upload.
  jest.spyOn(net, 'upload').mockRejectedValueOnce(new CustomError(503))
  await form.photos.add(async () => [async () => ({ path: 'photo.jpg', mime: 'image/jpeg' })])
  await form.onPublishPress()
  expect(posts()).toEqual([])
  for (const missing of form.photos.sent) form.photos.remove(missing)

  server.answers['/api/information/add'] = Object.assign(new Error('no'), { code: 400 })
  await form.onPublishPress()
  expect(mockOk).not.toHaveBeenCalled()
  server.answers['/api/information/add'] = {}
  await form.onPublishPress()
  const post = { user: 'me', content: '你好', images: ['a', 'b'], likeCount: 0, commentCount: 0 }
  expect(posts().at(-1)?.[1]).toEqual({ data: post })
  expect(mockOk.mock.calls).toEqual([[{ isPublished: true }]])
})
