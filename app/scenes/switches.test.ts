/** Switches that save at once. A new one needs a row in the table. */
import { error } from '#/core/ServiceHub'
import { session } from '#/core/state/session'
import { appModel } from '#/core/store/AppModel'
import { flushPromises } from '#/testing/flushPromises'
import { server } from '#/testing/server'
import { ChatSettingModel } from './chat/ChatSetting/ChatSettingModel'
import { SettingGreetModel } from './person/SettingGreet/SettingGreetModel'
import { ShareSettingModel } from './person/ShareSetting/ShareSettingModel'

/** Simulates a saved change without a reply. */
const taking =
  (record: object) =>
  ({ data }: { data: object }) => {
    Object.assign(record, data)
    return Object.assign(new Error(), { code: 502 })
  }

test.each([
  ['of greetings', () => new SettingGreetModel({ mod: 'recruit' }).automatic],
  ['of shared pictures', () => new ShareSettingModel().rows[0]?.toggle],
  ['of a chat', () => new ChatSettingModel({ bossName: '', message: { to: 'peer' } }).contact],
])('a switch %s shows the value of the server after a lost reply', async (_, open) => {
  jest.spyOn(error, 'perform').mockResolvedValue(undefined)
  session.cookie = 'mine'
  appModel.user = { _id: 'me' }
  const me = { _id: 'me' }
  const talk = { _id: 'talk' }
  server.answers = {
    '/api/user/get': me,
    '/api/user/update': taking(me),
    '/api/message/get': talk,
    '/api/message/update': taking(talk),
  }
  const toggle = open()
  await toggle?.turn(true)
  await flushPromises()
  expect(toggle?.isOn).toBe(true)
})
