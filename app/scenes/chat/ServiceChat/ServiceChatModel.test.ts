import { im, net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { flushPromises } from '#/testing/flushPromises'
import { server } from '#/testing/server'
import { ServiceChatModel } from './ServiceChatModel'

const customerService = ['s1', 's2', 's3'].map(id => ({ id, avatar: '' }))
const sent = jest.spyOn(im, 'sendText').mockResolvedValue(undefined)

test('ServiceChatModel assigns an agent with the first message, who then stays the same', async () => {
  net.cookie = 'session'
  appModel.user = { _id: 'me' }
  jest.spyOn(Math, 'random').mockReturnValue(0.9)
  const write = async () => {
    const chat = new ServiceChatModel({ customerService })
    server.sent = []
    chat.open()
    chat.onTextChange('您好')
    await chat.onSendPress()
    await flushPromises()
    chat.close()
    return [sent.mock.lastCall, server.sent.find(([call]) => call === 'POST /api/message/addCustomService')?.[1]]
  }
  expect(await write()).toEqual([['s3', '您好'], { data: { to: 'me', from: 's3' } }])
  await im.saveMessage([{ idClient: '1', from: 's2', to: 'me', text: '', time: 1 }])
  expect(await write()).toEqual([['s2', '您好'], undefined])
})
